namespace Brelta.Engine;

/// <summary>
/// Tweens and calls on one time line:
/// <code>new Sequence(this).Add(grow).With(fade).Wait(0.2).Call(Shine).Add(shrink);</code>
/// </summary>
public sealed class Sequence : Tween
{
    readonly record struct Part(double Start, Tween? Tween, Action? Call)
    {
        public double End => Start + (Tween?.Length ?? 0);
    }

    readonly List<Part> parts = [];
    double lastStart;
    double played = -1;
    int playedRound;

    public Sequence(Node? owner) : base(owner, 0, () => static _ => { }) => With(Ease.Linear);

    /// <summary>Begins when everything before it has ended.</summary>
    public Sequence Add(Tween tween) => Insert(Duration, tween);

    /// <summary>Begins together with the part before it.</summary>
    public Sequence With(Tween tween) => Insert(lastStart, tween);

    /// <summary>Begins at a given second of the sequence.</summary>
    public Sequence Insert(double at, Tween tween)
    {
        Host.Current.Tweens.Release(tween);
        return Insert(new Part(at, tween, null));
    }

    public Sequence Call(Action call) => Insert(new Part(Duration, null, call));

    public Sequence CallAt(double at, Action call) => Insert(new Part(at, null, call));

    public Sequence Wait(double seconds)
    {
        Duration += seconds;
        lastStart = Duration;
        return this;
    }

    Sequence Insert(Part part)
    {
        parts.Add(part);
        lastStart = part.Start;
        Duration = Math.Max(Duration, part.End);
        return this;
    }

    internal override double? UntilNextEvent
    {
        get
        {
            if (IsPaused)
                return null;
            var now = Math.Max(0, played);
            var next = parts.SelectMany(part => new[] { part.Start, part.End }).Where(time => time > now).DefaultIfEmpty(Duration).Min();
            return Math.Max(0, next - now);
        }
    }

    internal override void ShowRound(int round, float part)
    {
        if (round != playedRound)
        {
            PlayTo(Duration);
            played = -1;
            playedRound = round;
        }

        PlayTo(part * Duration);
    }

    void PlayTo(double time)
    {
        var before = played;
        played = time;
        foreach (var part in parts.OrderBy(part => part.Start).ToArray())
        {
            if (!IsRunning || part.Start > time)
                break;
            if (part.Tween is { } tween)
            {
                if (before <= part.End)
                    Play(tween, time - part.Start);
            }
            else if (part.Start > before)
            {
                part.Call!();
            }
        }
    }

    static void Play(Tween tween, double time)
    {
        tween.Seek(time);
        if (time >= tween.Length)
            tween.End(hasArrived: true);
    }

    internal override void EndParts()
    {
        foreach (var part in parts)
            part.Tween?.End(hasArrived: HasArrived);
    }
}

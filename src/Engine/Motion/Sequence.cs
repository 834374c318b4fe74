namespace Brelta.Engine;

/// <summary>
/// Tweens and calls on one time line:
/// <code>new Sequence(this).Add(grow).With(fade).Wait(0.2).Call(Shine).Add(shrink);</code>
/// An endless tween in it lasts as long as the others.
/// </summary>
public sealed class Sequence : Tween
{
    readonly record struct Part(double Start, Tween? Tween, Action? Call)
    {
        public double End => Start + (Tween?.Length ?? 0);
    }

    // In the order in which they begin.
    readonly List<Part> parts = [];
    double lastStart;
    double played = -1;
    int playedRound;

    public Sequence(Node? owner) : base(owner, 0, () => static _ => { }) { }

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
        var later = parts.FindIndex(other => other.Start > part.Start);
        parts.Insert(later < 0 ? parts.Count : later, part);
        lastStart = part.Start;
        Duration = Math.Max(Duration, double.IsFinite(part.End) ? part.End : part.Start);
        return this;
    }

    internal override void ShowRound(int round, float part)
    {
        if (round != playedRound)
        {
            PlayTo(IsBackwards(playedRound) ? 0 : Duration);
            if (IsBackwards(round) == IsBackwards(playedRound))
                Rewind();
            playedRound = round;
        }

        PlayTo(part * Duration);
    }

    void PlayTo(double time)
    {
        var before = played;
        played = time;
        var isBack = time < before;
        Part[] inOrder = [.. parts];
        if (isBack)
            Array.Reverse(inOrder);
        foreach (var part in inOrder)
        {
            // What was called may have stopped the sequence, or brought it to its end.
            if (IsKilled || played != time)
                return;
            if (isBack ? part.Start >= before || part.End < time : part.Start > time || part.End <= before)
                continue;
            if (part.Tween is { } tween)
                Play(tween, time - part.Start, hasArrived: time >= part.End);
            else
                Log.Guard(nameof(Sequence), part.Call!);
        }
    }

    static void Play(Tween tween, double time, bool hasArrived)
    {
        if (tween.Owner is { IsDestroyed: true })
            tween.Kill();
        if (tween.IsKilled)
            return;
        tween.Seek(time);
        if (hasArrived)
            tween.End(hasArrived: true);
    }

    internal override void Rewind()
    {
        // The last first: several may have moved the same thing.
        for (var i = parts.Count - 1; i >= 0; i--)
            parts[i].Tween?.Rewind();
        played = -1;
        playedRound = 0;
    }

    internal override void EndParts()
    {
        foreach (var part in parts)
            part.Tween?.End(HasArrived);
    }
}

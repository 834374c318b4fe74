namespace Brelta.Engine;

/// <summary>
/// The named motions of a node, of which one plays at a time. So far only spare parts of the game use it.
/// <code>
/// lid = new Animator { ["Open"] = () => lid.TurnTo(-70, 0.3), ["Close"] = () => lid.TurnTo(0, 0.2) };
/// await lid.Play("Open");
/// </code>
/// </summary>
public sealed class Animator
{
    readonly Dictionary<string, Func<Tween>> states = [];
    Tween? motion;

    public Func<Tween> this[string state]
    {
        set => states[state] = value;
    }

    /// <summary>The state that plays or was played last.</summary>
    public string State { get; private set; } = "";

    /// <summary>Whether it has come to rest. An endless motion never does.</summary>
    public bool IsSettled => motion is not { IsRunning: true };

    public bool IsEndless => motion is { } tween && double.IsInfinity(tween.Length);

    /// <summary>How far the motion is: 1 at its end, and on beyond it when it is endless.</summary>
    public double Progress => motion is { IsRunning: true, Duration: > 0 } tween ? tween.Time / tween.Duration : 1;

    /// <summary>Plays a state from its start, or from a later point, and leaves the one before where it is.</summary>
    /// <param name="from">0 the start, 1 the end.</param>
    public Tween? Play(string state, double from = 0)
    {
        if (!states.TryGetValue(state, out var begin))
        {
            Log.Warning(nameof(Animator), $"There is no state \"{state}\".");
            return null;
        }

        motion?.Kill();
        State = state;
        motion = begin();
        if (from > 0)
            motion.Seek(from * motion.Duration);
        return motion;
    }
}

namespace Brelta.Engine;

/// <summary>All running tweens, moved once a frame.</summary>
public sealed class Tweens
{
    readonly Clock clock;
    readonly List<Tween> running = [];

    internal Tweens(Clock clock) => this.clock = clock;

    /// <summary>Whether any of them needs a smooth picture, and not only now and then a new one.</summary>
    internal bool AnyLively => running.Exists(tween => tween is { IsRunning: true, IsPaused: false, IsCalm: false });

    public bool AnyRunning => running.Exists(tween => tween is { IsRunning: true, IsPaused: false });

    internal void Add(Tween tween) => running.Add(tween);

    /// <summary>Leaves a tween to the sequence that takes it in, and moves its parts itself.</summary>
    internal void Release(Tween tween) => running.Remove(tween);

    internal void Advance()
    {
        var end = running.Count;
        for (var i = 0; i < end && i < running.Count; i++)
            running[i].Advance(clock);
        running.RemoveAll(tween => !tween.IsRunning);
    }

    /// <summary>Stops all tweens with this id, or of this node, where they are. Those in a sequence stop with it.</summary>
    public void Kill(object idOrOwner) => Kill(tween => ReferenceEquals(tween.Owner, idOrOwner) || Equals(tween.Id, idOrOwner));

    /// <summary>Stops the tweens of one node that carry this id.</summary>
    public void Kill(Node owner, object id) => Kill(tween => ReferenceEquals(tween.Owner, owner) && Equals(tween.Id, id));

    /// <summary>Brings those of a node that carry this id, and are on their way, to their end.</summary>
    internal void CompleteBegun(Node owner, object id)
    {
        foreach (var tween in running.FindAll(tween => tween.HasBegun && ReferenceEquals(tween.Owner, owner) && Equals(tween.Id, id)))
            tween.Complete();
    }

    void Kill(Predicate<Tween> which)
    {
        foreach (var tween in running.FindAll(which))
            tween.Kill();
    }
}

namespace Brelta.Engine;

public partial class Node
{
    bool activeSelf = true;
    bool activeInTree;
    bool created;
    bool enabled;
    bool isLeaving;

    /// <summary>The running game.</summary>
    protected static Host Host => Host.Current;

    public bool IsDestroyed { get; private set; }

    /// <summary>Whether the node itself is switched on. Its parents may still hide it.</summary>
    public bool Active
    {
        get => activeSelf;
        set
        {
            if (activeSelf == value || IsDestroyed)
                return;
            activeSelf = value;
            Parent?.Relayout();
            if (!value)
                Redraw();
            RefreshActivity(Parent?.activeInTree ?? false);
            if (value)
                Redraw();
        }
    }

    /// <summary>Whether the node and all its parents are switched on and part of the running scene.</summary>
    public bool ActiveInTree => activeInTree;

    /// <summary>Once, when the node first becomes active in the scene.</summary>
    protected virtual void OnCreated() { }

    protected virtual void OnEnabled() { }

    /// <summary>Once, at the start of the first frame after creation.</summary>
    protected virtual void OnFirstFrame() { }

    /// <summary>Every frame. A node that overrides this keeps the loop from resting; prefer tweens, timers and events.</summary>
    protected virtual void OnFrame() { }

    /// <summary>Every frame, after all <see cref="OnFrame"/> calls and tweens.</summary>
    protected virtual void OnLateFrame() { }

    protected virtual void OnDisabled() { }

    protected virtual void OnDestroyed() { }

    /// <summary>The window was minimised or hidden, and nobody waits for this game.</summary>
    protected virtual void OnPaused() { }

    protected virtual void OnResumed() { }

    /// <summary>The player turned to the window again, which may have been in sight all the time.</summary>
    protected virtual void OnReturned() { }

    protected virtual void OnQuitting() { }

    /// <summary>
    /// Removes the node and everything below it for good. Its tweens, timers and awaits end quietly,
    /// and it counts as none for everybody who still holds it.
    /// </summary>
    public void Destroy()
    {
        if (isLeaving)
            return;
        Detach();
        DestroyTree();
    }

    void DestroyTree()
    {
        // While it is being hidden it is still alive, but no hook can put it back any more.
        isLeaving = true;
        RefreshActivity(false);
        IsDestroyed = true;
        foreach (var child in children.ToArray())
        {
            if (child.Parent == this)
                child.DestroyTree();
        }

        if (created)
            Guarded(OnDestroyed);
        EndLife();
    }

    void RefreshActivity(bool parentActive)
    {
        var now = parentActive && activeSelf && !IsDestroyed;
        if (now == activeInTree)
            return;

        activeInTree = now;
        ComeAnew();
        if (now && !created)
        {
            created = true;
            Guarded(OnCreated);
            if (HooksOf(GetType()).HasFlag(Hooks.FirstFrame))
                Host.Frames.AddNew(this);
        }

        // Each hook may have switched the node again.
        if (enabled != activeInTree)
        {
            enabled = activeInTree;
            if (enabled)
                Host.Frames.Add(this, HooksOf(GetType()));
            else
                Host.Frames.Remove(this, HooksOf(GetType()));
            Guarded(enabled ? OnEnabled : OnDisabled);
        }

        foreach (var child in children.ToArray())
        {
            if (child.Parent == this)
                child.RefreshActivity(activeInTree);
        }
    }

    /// <summary>A failing hook is logged and the rest of the game goes on.</summary>
    void Guarded(Action hook) => Log.Guard(Name, hook);

    internal void RunFirstFrame() => Guarded(OnFirstFrame);
    internal void RunFrame() => Guarded(OnFrame);
    internal void RunLateFrame() => Guarded(OnLateFrame);

    /// <summary>Tells the whole tree, hidden nodes excepted, about a change in the program's own life.</summary>
    internal void Announce(AppEvent what)
    {
        if (!activeInTree)
            return;
        Guarded(what switch
        {
            AppEvent.Paused => OnPaused,
            AppEvent.Resumed => OnResumed,
            AppEvent.Returned => OnReturned,
            _ => OnQuitting,
        });
        foreach (var child in children.ToArray())
            child.Announce(what);
    }

    internal void BecomeRoot() => RefreshActivity(true);
}

/// <summary>What happens to the program as a whole.</summary>
enum AppEvent { Paused, Resumed, Returned, Quitting }

namespace Brelta.Engine;

// A window that nobody can see, and the pause that may come of it.
public abstract partial class Host
{
    /// <summary>Whether the game has to go on while nobody sees it, since others play with it.</summary>
    public Func<bool> IsAwaited { get; set; } = () => false;

    /// <summary>
    /// The window is minimised or hidden. Then nothing is drawn, the music is off, and from its next frame on the game
    /// pauses for as long as it isn't <see cref="IsAwaited"/>.
    /// </summary>
    public bool IsHidden
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Audio.Refresh();
            if (value)
            {
                Receive(new PointersLost());
                return;
            }

            Display?.DrawAnew();
            SetPaused(false);
        }
    }

    public bool IsPaused { get; private set; }

    public void SetPaused(bool paused)
    {
        if (IsPaused == paused)
            return;
        IsPaused = paused;
        Root.Announce(paused ? AppEvent.Paused : AppEvent.Resumed);
    }
}

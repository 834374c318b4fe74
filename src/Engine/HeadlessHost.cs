namespace Brelta.Engine;

/// <summary>
/// The game without a window, with a clock that is moved by hand. Tests, the gallery and the benchmark use it.
/// </summary>
public partial class HeadlessHost : Host
{
    public const double FrameTime = 1 / 60.0;

    string? folder;

    public HeadlessHost(int? seed = null) : base(seed) => (Logger, Clock.TimeZone) = (Lines.Add, TimeZoneInfo.Utc);

    /// <summary>Everything that was logged.</summary>
    public List<LogLine> Lines { get; } = [];

    /// <summary>The player has turned to another window.</summary>
    public bool IsLeftAlone { get; set; }

    public override bool HasFocus => !IsLeftAlone && !IsHidden;

    /// <summary>The pages that were opened in the browser.</summary>
    public List<Uri> Browsed { get; } = [];

    /// <summary>A new empty folder, deleted with the host.</summary>
    public override string DataFolder => folder ??= Directory.CreateTempSubdirectory("headless-").FullName;

    protected override void Browse(Uri address) => Browsed.Add(address);

    /// <summary>Plays so many seconds, frame by frame.</summary>
    public void Play(double seconds)
    {
        for (var end = Clock.Real + seconds - FrameTime / 2; Clock.Real < end;)
            NextFrame();
    }

    /// <summary>A game that shares its clock with others lets all of them play here.</summary>
    protected virtual void NextFrame() => OwnFrame(FrameTime);

    /// <param name="seconds">Since the last frame. Motion takes one step, however long that was.</param>
    protected void OwnFrame(double seconds, double step = FrameTime)
    {
        Tick(seconds, step);
        if (!IsHidden)
            Display?.Draw();
    }

    public void PlayFrame() => Play(FrameTime);

    /// <summary>Plays until the condition holds, and fails when it doesn't within so many seconds.</summary>
    /// <param name="unseen">As with <see cref="Unseen"/>.</param>
    public void PlayUntil(Func<bool> condition, double atMost = 3600, bool unseen = false)
    {
        if (unseen)
        {
            Unseen(() => PlayUntil(condition, atMost));
            return;
        }

        for (var end = Clock.Real + atMost; !condition();)
        {
            if (Clock.Real > end)
                throw new TimeoutException($"It did not happen within {atMost} s (seed {Seed}).");
            PlayFrame();
        }
    }

    /// <summary>Draws a watched game again only when this has been played, so that a whole match passes in a moment.</summary>
    public void Unseen(Action play)
    {
        var display = Display;
        Display = null;
        play();
        Display = display;
        Display?.DrawAnew();
    }

    public override void Dispose()
    {
        base.Dispose();
        watched?.Dispose();
        if (folder is not null)
            Directory.Delete(folder, recursive: true);
        GC.SuppressFinalize(this);
    }
}

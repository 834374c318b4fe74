using System.Diagnostics;
using System.Numerics;
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Brelta.Engine;

/// <summary>The game in a window of its own.</summary>
public sealed unsafe partial class WindowHost : Host
{
    const string WidthKey = "Window.Width";
    const string HeightKey = "Window.Height";

    /// <summary>A longer pause between two frames was a hitch, and motion goes on where it was instead of jumping.</summary>
    const double MaxStepSeconds = 0.1;

    const double MaxGoodbyeSeconds = 2;

    /// <summary>On a screen with fewer lines an upright window is too small to read, and the first one opens wide.</summary>
    const int LowScreen = 900;

    readonly SDL_Window* window;
    readonly WindowSurface surface;
    readonly Display display;
    readonly Stopwatch time = Stopwatch.StartNew();
    readonly Preferences preferences;
    readonly FileQueue files;
    readonly int thread = Environment.CurrentManagedThreadId;
    readonly PosixSignalRegistration[] endings;
    SKRectI windowArea;
    bool needsWholeWindow;
    bool isShown;
    bool wasSpread;
    bool hasSightChanged;
    double frameDue;
    ulong lastPress;
    volatile bool isResting;

    public WindowHost(string dataFolder)
    {
        Typesetter.WarmUp();
        DataFolder = dataFolder;
        preferences = Own(new Preferences(Path.Combine(dataFolder, "preferences.json")));
        files = Own(new FileQueue { InBackground = true });
        Own(new Audio { Speaker = new Speaker(), Input = new DeviceInput() });
        SDL_SetHint(SDL_HINT_TOUCH_MOUSE_EVENTS, "0");
        // The click that brings the window forward also presses what is under it.
        SDL_SetHint(SDL_HINT_MOUSE_FOCUS_CLICKTHROUGH, "1");
        // The number keys are arrows while NumLock is off. The other two are the usual ones: Ctrl+C on a Persian keyboard needs the last.
        if (!OperatingSystem.IsMacOS())
            SDL_SetHint(SDL_HINT_KEYCODE_OPTIONS, "hide_numpad,french_numbers,latin_letters");
        // Else closing the window would look like the end of the session.
        SDL_SetHint(SDL_HINT_QUIT_ON_LAST_WINDOW_CLOSE, "0");
        // Else it would keep the screen on from the start. The window does so itself while it has the focus.
        SDL_SetHint(SDL_HINT_VIDEO_ALLOW_SCREENSAVER, "1");
        UseSystemLetters();
        if (!SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO))
            throw new NoWindowException($"There is no screen to open a window on: {SDL_GetError()}");
        var (width, height) = StartSize();
        var (handle, opened) = WindowSurface.Open(width, height);
        window = (SDL_Window*)handle;
        surface = opened;
        SDL_SetWindowMinimumSize(window, 270, 480);
        Display = display = new Display(this);
        endings = [PosixSignalRegistration.Create(PosixSignal.SIGTERM, EndProperly), PosixSignalRegistration.Create(PosixSignal.SIGINT, EndProperly)];
    }

    /// <summary>The system or a console ends the program: the match is saved first, as when the window is closed.</summary>
    void EndProperly(PosixSignalContext signal)
    {
        signal.Cancel = true;
        Post(Quit);
    }

    public override string DataFolder { get; }

    /// <summary>What fills the window beside the canvas when the window is wide.</summary>
    public Node? Surroundings { get; set; }

    /// <summary>In front of the other programs' windows, also out of the task bar.</summary>
    public void ComeForward()
    {
        SDL_SetHint(SDL_HINT_FORCE_RAISEWINDOW, "1");
        if ((SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_MINIMIZED) != 0)
            SDL_RestoreWindow(window);
        SDL_RaiseWindow(window);
    }

    /// <summary>Runs the game until it quits.</summary>
    public void Run()
    {
        FitCanvas();
        Log.Info("Window", $"{windowArea.Width}×{windowArea.Height}, drawn by the {surface.Name}.");
        var last = 0.0;
        var rested = 0.0;
        while (true)
        {
            var now = time.Elapsed.TotalSeconds;
            var step = now - last;
            last = now;
            // While the device sleeps time stands still, but not the date, and the player may change it.
            Clock.StartedAt = DateTimeOffset.UtcNow.AddSeconds(-now);
            Tick(step, IsPaused ? 0 : Math.Min(step, rested + MaxStepSeconds));
            if (IsHidden)
                Arrange();
            else
                Show();
            if (IsQuitting)
                break;

            rested = Rest();
        }

        SaveSize();
        SDL_HideWindow(window);
        for (var end = time.Elapsed.TotalSeconds + MaxGoodbyeSeconds; !ContinueLastWork() && time.Elapsed.TotalSeconds < end;)
            Thread.Sleep(2);
    }

    /// <summary>Draws what changed. The window appears with its first whole picture.</summary>
    void Show()
    {
        if (wasSpread != IsSpread)
            FitCanvas();
        var changed = display.Draw();
        if (needsWholeWindow)
            changed = [windowArea];
        needsWholeWindow = false;
        if (changed.Count > 0)
            surface.Show(changed);
        if (isShown)
            return;
        isShown = true;
        SDL_ShowWindow(window);
    }

    /// <summary>Waits until the next frame is due. What the player or another thread brings meanwhile can make that earlier.</summary>
    /// <returns>How long it has really waited.</returns>
    double Rest()
    {
        var waited = 0.0;
        isResting = true;
        // Whoever brings work from now on sees that the loop has to be woken; what came before is seen here.
        Interlocked.MemoryBarrier();
        SDL_Event input;
        while (!IsQuitting && !hasSightChanged && Math.Ceiling((frameDue + UntilNextFrame - time.Elapsed.TotalSeconds) * 1000) is > 0 and var milliseconds)
        {
            // An answer that would wait for the frame is taken at once, or each call of a long chain would cost a frame.
            // Not after a long rest: the clocks are behind then, and a timer that it sets would run out early.
            if (time.Elapsed.TotalSeconds - frameDue < MaxStepSeconds && RunPostedWork())
                continue;
            var from = time.Elapsed.TotalSeconds;
            var hasInput = SDL_WaitEventTimeout(&input, double.IsInfinity(milliseconds) ? -1 : (int)Math.Min(milliseconds, int.MaxValue));
            waited += time.Elapsed.TotalSeconds - from;
            if (!hasInput)
                continue;
            do
                Take(input);
            while (SDL_PollEvent(&input));
        }

        isResting = hasSightChanged = false;
        while (SDL_PollEvent(&input))
            Take(input);
        // Waits end a little late. Counting on from the planned moment keeps the pace even.
        var now = time.Elapsed.TotalSeconds;
        var planned = frameDue + UntilNextFrame;
        frameDue = now - planned is >= 0 and < 0.003 ? planned : now;
        return waited;
    }

    protected override void Wake()
    {
        if (!isResting || Environment.CurrentManagedThreadId == thread)
            return;
        var nudge = new SDL_Event { type = (uint)SDL_EventType.SDL_EVENT_USER };
        SDL_PushEvent(&nudge);
    }

    /// <summary>The canvas takes the middle of the window, as high as it is, or all of it for a scene that spreads out.</summary>
    void FitCanvas()
    {
        int width, height;
        SDL_GetWindowSizeInPixels(window, &width, &height);
        var pixels = surface.Resize(width, height);
        var canvas = CanvasFor(width, height);
        var canvasWidth = (int)MathF.Round(height * canvas.X / canvas.Y);
        wasSpread = IsSpread;
        var left = (width - canvasWidth) / 2;
        if (left > 0)
            DrawSurroundings(pixels.Canvas, width, height);
        display.Use(pixels, new SKRectI(left, 0, left + canvasWidth, height), canvas.X);
        windowArea = new SKRectI(0, 0, width, height);
        needsWholeWindow = true;
    }

    void DrawSurroundings(SKCanvas canvas, int width, int height)
    {
        canvas.Clear();
        if (Surroundings is not { } node)
            return;
        var scale = height / MinCanvasHeight;
        var size = new Vector2(width, height) / scale;
        node.FillWindow(size);
        canvas.Save();
        canvas.Scale(scale);
        Renderer.Draw(node, canvas, [new Rect(0, 0, size.X, size.Y)]);
        canvas.Restore();
    }

    (int Width, int Height) StartSize()
    {
        SDL_Rect screen;
        if (!SDL_GetDisplayUsableBounds(SDL_GetPrimaryDisplay(), &screen))
            screen = new SDL_Rect { w = 1080, h = 1920 };
        var height = preferences.GetInt(HeightKey, Math.Min(1920, screen.h * 9 / 10));
        var width = preferences.GetInt(WidthKey, screen.h < LowScreen ? Math.Min(height * 2, screen.w * 19 / 20) : height * 9 / 16);
        return (Math.Min(width, screen.w), Math.Min(height, screen.h));
    }

    void SaveSize()
    {
        const SDL_WindowFlags otherSize = SDL_WindowFlags.SDL_WINDOW_MAXIMIZED | SDL_WindowFlags.SDL_WINDOW_FULLSCREEN | SDL_WindowFlags.SDL_WINDOW_MINIMIZED;
        if ((SDL_GetWindowFlags(window) & otherSize) != 0)
            return;
        int width, height;
        SDL_GetWindowSize(window, &width, &height);
        preferences.Set(WidthKey, width);
        preferences.Set(HeightKey, height);
    }

    public override void Dispose()
    {
        foreach (var ending in endings)
            ending.Dispose();
        base.Dispose();
        // What the others have written while they ended.
        files.Finish();
        surface.Dispose();
        SDL_DestroyWindow(window);
        SDL_Quit();
    }
}

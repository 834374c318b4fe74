/*
 * Passes the game's wishes for its window on to SDL: title, focus, icon, clipboard, text input and
 * the browser. Most members hand their value straight over and turn a missing text into an empty
 * one. The icon takes a longer way, since Skia has to draw it into memory first, and the typing
 * area is converted from canvas to window units. All of them work on the one window that the class
 * holds.
 */
using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Brelta.Engine;

public sealed unsafe partial class WindowHost
{
    public override string Title
    {
        get => SDL_GetWindowTitle(window) ?? "";
        set => SDL_SetWindowTitle(window, value);
    }

    public override bool HasFocus => (SDL_GetWindowFlags(window) & SDL_WindowFlags.SDL_WINDOW_INPUT_FOCUS) != 0;

    /// <summary>On X11 the title passes through the C library, which knows only English letters until it is told to follow the system.</summary>
    static void UseSystemLetters()
    {
        const int Letters = 0;
        if (OperatingSystem.IsLinux())
            _ = setlocale(Letters, "");
    }

    [LibraryImport("libc", StringMarshalling = StringMarshalling.Utf8)]
    private static partial nint setlocale(int category, string locale);

    /// <summary>Tells the player something in a small window of the system's own, and waits until it is closed.</summary>
    public static void ShowMessage(string title, string text)
    {
        if (!SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_WARNING, title, text, null))
            Terminal.Print(Console.Error, text);
    }

    public override void UseIcon(Picture picture)
    {
        // Systems make it smaller as they need it.
        var info = new SKImageInfo(128, 128, SKColorType.Bgra8888, SKAlphaType.Premul);
        using var drawing = SKSurface.Create(info);
        drawing.Canvas.Scale(info.Width / picture.Size.X, info.Height / picture.Size.Y);
        drawing.Canvas.DrawPicture(picture.Shapes);
        var pixels = stackalloc byte[info.BytesSize];
        // Skia draws with colours multiplied by their alpha, while SDL expects them plain, so
        // reading converts them. Without that, half-transparent edges would come out too dark.
        drawing.ReadPixels(info.WithAlphaType(SKAlphaType.Unpremul), (nint)pixels, info.RowBytes, 0, 0);
        // The surface only borrows the pixels, which live on the stack, so it has to be destroyed
        // before this method returns.
        var icon = SDL_CreateSurfaceFrom(info.Width, info.Height, SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888, (nint)pixels, info.RowBytes);
        SDL_SetWindowIcon(window, icon);
        SDL_DestroySurface(icon);
    }

    public override string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public override void StartTyping(Rect field)
    {
        var pixels = display.ToPixels(field);
        // SDL wants window units here, not pixels: at a density of 2, a field at pixel 300 is
        // reported at 150.
        var density = SDL_GetWindowPixelDensity(window);
        var area = new SDL_Rect { x = (int)(pixels.Left / density), y = (int)(pixels.Top / density), w = (int)(pixels.Width / density), h = (int)(pixels.Height / density) };
        SDL_SetTextInputArea(window, &area, 0);
        SDL_StartTextInput(window);
    }

    public override void StopTyping() => SDL_StopTextInput(window);

    protected override void Browse(Uri address)
    {
        if (!SDL_OpenURL(address.AbsoluteUri))
            Log.Warning("OpenUrl", $"The browser did not open: {SDL_GetError()}");
    }
}

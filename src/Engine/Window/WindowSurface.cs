using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Brelta.Engine;

/// <summary>The pixels of a window. They stay as they are from frame to frame, so that only changes have to be drawn.</summary>
abstract unsafe class WindowSurface : IDisposable
{
    /// <summary>Who does the work, for the log.</summary>
    public abstract string Name { get; }

    /// <summary>What to draw on. Asked for again whenever the window has another size; everything is then to be drawn anew.</summary>
    public abstract SKSurface Resize(int width, int height);

    /// <summary>Brings the changed pixels onto the screen.</summary>
    public abstract void Show(IReadOnlyList<SKRectI> changed);

    public abstract void Dispose();

    /// <summary>Makes a window, with the graphics card where there is one.</summary>
    public static (nint Window, WindowSurface Surface) Open(int width, int height)
    {
        const SDL_WindowFlags flags = SDL_WindowFlags.SDL_WINDOW_RESIZABLE | SDL_WindowFlags.SDL_WINDOW_HIGH_PIXEL_DENSITY | SDL_WindowFlags.SDL_WINDOW_HIDDEN;
        if (CardSurface.MayExist)
        {
            var window = SDL_CreateWindow("", width, height, flags | SDL_WindowFlags.SDL_WINDOW_OPENGL);
            if (window is not null)
            {
                if (CardSurface.TryOpen(window) is { } surface)
                    return ((nint)window, surface);
                SDL_DestroyWindow(window);
            }
        }

        var plain = SDL_CreateWindow("", width, height, flags);
        if (plain is null)
            throw new NoWindowException($"No window can be opened: {SDL_GetError()}");
        return ((nint)plain, new PlainSurface(plain));
    }
}

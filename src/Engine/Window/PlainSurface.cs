using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Brelta.Engine;

/// <summary>A window without a graphics card: Skia draws straight into its memory, and only the changed part is sent to the screen.</summary>
sealed unsafe class PlainSurface(SDL_Window* window) : WindowSurface
{
    SKSurface? pixels;

    public override string Name => "processor";

    public override SKSurface Resize(int width, int height)
    {
        pixels?.Dispose();
        var surface = GetSurface();
        var format = surface->format switch
        {
            SDL_PixelFormat.SDL_PIXELFORMAT_XRGB8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ARGB8888 => SKColorType.Bgra8888,
            SDL_PixelFormat.SDL_PIXELFORMAT_XBGR8888 or SDL_PixelFormat.SDL_PIXELFORMAT_ABGR8888 => SKColorType.Rgba8888,
            SDL_PixelFormat.SDL_PIXELFORMAT_RGB565 => SKColorType.Rgb565,
            var other => throw new NoWindowException($"The screen wants pixels of the kind {other}."),
        };
        pixels = SKSurface.Create(new SKImageInfo(surface->w, surface->h, format, SKAlphaType.Opaque), surface->pixels, surface->pitch);
        return pixels;
    }

    SDL_Surface* GetSurface()
    {
        // By default SDL would bring the pixels to the screen through OpenGL, which costs more than it brings when a
        // processor does the work of the card. Some systems know no other way, though.
        SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "0");
        var surface = SDL_GetWindowSurface(window);
        if (surface is null)
        {
            SDL_SetHint(SDL_HINT_FRAMEBUFFER_ACCELERATION, "1");
            surface = SDL_GetWindowSurface(window);
        }

        return surface is not null ? surface : throw new NoWindowException($"The window can't be drawn on: {SDL_GetError()}");
    }

    public override void Show(IReadOnlyList<SKRectI> changed)
    {
        var areas = stackalloc SDL_Rect[changed.Count];
        for (var i = 0; i < changed.Count; i++)
            areas[i] = new SDL_Rect { x = changed[i].Left, y = changed[i].Top, w = changed[i].Width, h = changed[i].Height };
        SDL_UpdateWindowSurfaceRects(window, areas, changed.Count);
    }

    public override void Dispose() => pixels?.Dispose();
}

using System.Runtime.InteropServices;
using SDL;
using SkiaSharp;
using static SDL.SDL3;

namespace Brelta.Engine;

/// <summary>A window drawn by the graphics card. The picture is kept in a texture, since a window forgets its pixels when shown.</summary>
sealed unsafe class CardSurface : WindowSurface
{
    const uint Renderer = 0x1F01;
    const uint Rgba8 = 0x8058;

    /// <summary>What calls itself a card, but lets the processor do the work. Drawing without it is faster then.</summary>
    static readonly string[] imitations = ["llvmpipe", "softpipe", "swiftshader", "software", "swrast", "basic render", "gdi generic"];

    readonly SDL_Window* window;
    readonly SDL_GLContextState* context;
    readonly GRContext card;
    SKSurface? picture;
    SKSurface? screen;
    GRBackendRenderTarget? target;

    CardSurface(SDL_Window* window, SDL_GLContextState* context, GRContext card)
    {
        this.window = window;
        this.context = context;
        this.card = card;
    }

    public override string Name => "graphics card";

    /// <summary>Asking for OpenGL where there is no card would load an imitation, which takes longer than the rest of the start.</summary>
    public static bool MayExist => !OperatingSystem.IsLinux() || (Directory.Exists("/dev/dri") && Directory.EnumerateFiles("/dev/dri", "renderD*").Any()) || Directory.Exists("/proc/driver/nvidia");

    public static CardSurface? TryOpen(SDL_Window* window)
    {
        var context = SDL_GL_CreateContext(window);
        if (context is null)
            return null;
        if (!IsImitation() && FindFunctions() is { } gl && GRContext.CreateGl(gl) is { } card)
        {
            SDL_GL_SetSwapInterval(1);
            return new CardSurface(window, context, card);
        }

        SDL_GL_DestroyContext(context);
        return null;
    }

    /// <summary>Skia finds OpenGL by itself on most systems, but not on Wayland; handing it SDL's way everywhere has crashed on X11.</summary>
    static GRGlInterface? FindFunctions() =>
        SDL_GetCurrentVideoDriver() == "wayland" ? GRGlInterface.CreateOpenGl(name => SDL_GL_GetProcAddress(name)) : GRGlInterface.Create();

    static bool IsImitation()
    {
        var getString = (delegate* unmanaged<uint, nint>)SDL_GL_GetProcAddress("glGetString");
        var name = getString is null ? null : Marshal.PtrToStringUTF8(getString(Renderer));
        return name is null || imitations.Any(imitation => name.Contains(imitation, StringComparison.OrdinalIgnoreCase));
    }

    public override SKSurface Resize(int width, int height)
    {
        Forget();
        target = new GRBackendRenderTarget(width, height, 0, 8, new GRGlFramebufferInfo(0, Rgba8));
        screen = SKSurface.Create(card, target, GRSurfaceOrigin.BottomLeft, SKColorType.Rgba8888);
        picture = SKSurface.Create(card, budgeted: false, new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        return picture;
    }

    public override void Show(IReadOnlyList<SKRectI> changed)
    {
        screen!.Canvas.DrawSurface(picture, 0, 0);
        card.Flush();
        SDL_GL_SwapWindow(window);
    }

    void Forget()
    {
        picture?.Dispose();
        screen?.Dispose();
        target?.Dispose();
    }

    public override void Dispose()
    {
        Forget();
        card.Dispose();
        SDL_GL_DestroyContext(context);
    }
}

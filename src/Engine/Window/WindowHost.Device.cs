using SDL;
using static SDL.SDL3;

namespace Brelta.Engine;

public sealed unsafe partial class WindowHost
{
    public override string Title
    {
        get => SDL_GetWindowTitle(window) ?? "";
        set => SDL_SetWindowTitle(window, value);
    }

    public override string Clipboard
    {
        get => SDL_GetClipboardText() ?? "";
        set => SDL_SetClipboardText(value);
    }

    public override void StartTyping(Rect field)
    {
        var pixels = display.ToPixels(field);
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

using SDL;
using static SDL.SDL3;

namespace Brelta.Engine;

/// <summary>A message in a window of the system's own, for a program that has none.</summary>
public static unsafe class SystemMessage
{
    /// <summary>Returns when the player has closed it. False when there is no screen to show it on.</summary>
    public static bool Show(string title, string text) => SDL_ShowSimpleMessageBox(SDL_MessageBoxFlags.SDL_MESSAGEBOX_WARNING, title, text, null);
}

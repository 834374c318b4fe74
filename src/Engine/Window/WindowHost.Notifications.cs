/*
 * Shows and withdraws system notifications for the game window, and flashes it for attention, by
 * calling SDL. The number that ShowNotification returns is what RemoveNotification takes to
 * withdraw that notification. The imports at the end bind the native functions.
 */
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Brelta.Engine;

// The native library has notifications, but its C# side does not declare them yet.
public sealed unsafe partial class WindowHost
{
    const string Native = "SDL3";

    protected internal override bool MayNotify() => SDL_RequestNotificationPermission();

    protected internal override uint? ShowNotification(string title, string text)
    {
        // Else it would come in the name of the program's file.
        SDL_SetAppMetadataProperty(SDL_PROP_APP_METADATA_NAME_STRING, Title);
        // Zero means failure and becomes null, so a caller never holds 0 as a number: 7 comes back
        // as 7.
        if (SDL_ShowNotification(title, text, image: 0, actions: 0, actionCount: 0) is > 0 and var number)
            return number;
        Log.Info(nameof(Reminders), $"The system shows no notification: {SDL_GetError()}");
        return null;
    }

    protected internal override void RemoveNotification(uint number) => SDL_RemoveNotification(number);

    public override void AskForAttention() => SDL_FlashWindow(window, SDL_FlashOperation.SDL_FLASH_UNTIL_FOCUSED);

    /// <summary>
    /// The native bool is one byte; read as a four-byte BOOL, stray upper bytes could turn false
    /// into true.
    /// </summary>
    [LibraryImport(Native)]
    [return: MarshalAs(UnmanagedType.U1)]
    private static partial bool SDL_RequestNotificationPermission();

    [LibraryImport(Native, StringMarshalling = StringMarshalling.Utf8)]
    private static partial uint SDL_ShowNotification(string title, string message, nint image, nint actions, int actionCount);

    [LibraryImport(Native)]
    [return: MarshalAs(UnmanagedType.U1)]
    private static partial bool SDL_RemoveNotification(uint number);
}

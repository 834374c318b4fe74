namespace Brelta.Client;

/// <summary>Asks for the permission to remind the player. A desktop has no such reminders, so nobody is asked.</summary>
public static class MobileNotificationBootstrap
{
    public static Task RequestPermissionAndInitialize() => Task.CompletedTask;

    // AWAITS inbox: the scheduler takes the server's reminders.
    public static void SyncScheduledFromGameInfo(GameInfo? info) { }
}

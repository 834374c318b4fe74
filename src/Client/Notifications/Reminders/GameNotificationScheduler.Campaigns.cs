/*
 * Brings the device's scheduled reminders in line with the server's list. A sync loads the ids
 * kept from last time, turns each entry into a number, schedules it unless nothing has changed,
 * cancels old ids that weren't kept and saves the new set. The ids and a text snapshot per entry
 * live in the device's preferences, so the comparison also works after a restart.
 */
using System.Globalization;

namespace Brelta.Client;

// The reminders that the server's configuration lists. A snapshot of each tells the next sync whether it has changed.
public static partial class GameNotificationScheduler
{
    /// <summary>
    /// The range has 900 numbers, both ends included. Ids derived from entries stay inside it.
    /// </summary>
    public const int DynamicIdBase = 1100, DynamicIdMax = 1999;

    const string PrefsKeyDynamicNotificationIds = "GameScheduledPushNotificationIds";
    const string PrefsKeyDynamicSnapshotPrefix = "GameScheduledPushSnapshot_";
    const string Tag = MobileNotificationBootstrap.Tag;

    /// <summary>
    /// A null or empty list is a valid order to have no reminders: nothing is kept, so the ids
    /// stored before are cancelled.
    /// </summary>
    public static void SyncScheduledPushNotifications(IEnumerable<GameInfoScheduledPushNotification?>? entries)
    {
        var previous = LoadDynamicNotificationIds();
        HashSet<int> kept = [];
        foreach (var entry in (entries ?? []).OfType<GameInfoScheduledPushNotification>())
        {
            // The pattern drops the -1 of a blank id and names the number in one go. Only an id
            // that Sync reports as scheduled is kept.
            if (ResolveDynamicNotificationId(entry.id) is >= 0 and var id && Sync(entry, id, previous.Contains(id)))
                kept.Add(id);
        }

        // Catches entries that have left the list and also those for which Sync returned false
        // without cancelling, such as one whose date became unreadable.
        foreach (var id in previous.Except(kept))
            CancelDynamicNotification(id);
        SaveDynamicNotificationIds(kept);
    }

    /// <summary>
    /// The number under which a campaign's reminder is scheduled; -1 for a blank id. Two entries may get the same one; the
    /// later then takes the earlier one's place.
    /// </summary>
    public static int ResolveDynamicNotificationId(string? entryId)
    {
        if (string.IsNullOrWhiteSpace(entryId))
            return -1;
        // An id that is itself a number in the range is used as it is: "1150" gives 1150, while
        // "42" goes on to the hash.
        if (int.TryParse(entryId, CultureInfo.InvariantCulture, out var number) && number is >= DynamicIdBase and <= DynamicIdMax)
            return number;
        // Computed by hand because .NET's own string hash differs from run to run, and the number
        // must be the same at the next sync. For "a": 17 * 31 + 97 = 624, and 1100 + 624 % 900 =
        // 1724. The sum wraps as an int; held as a long, even the lowest int has an absolute
        // value.
        long hash = entryId.Aggregate(17, (sum, letter) => unchecked(sum * 31 + letter));
        return DynamicIdBase + (int)(Math.Abs(hash) % (DynamicIdMax - DynamicIdBase + 1));
    }

    /// <summary>Whether the entry is scheduled afterwards.</summary>
    static bool Sync(GameInfoScheduledPushNotification entry, int id, bool wasScheduled)
    {
        var snapshotKey = PrefsKeyDynamicSnapshotPrefix + entry.id;
        if (!entry.HasCopyForCurrentRegion)
            return Drop($"Skipped scheduled push id='{entry.id}': no copy for region (foreign={LocalizationManager.IsForeign}).");

        Log.Info(Tag, $"Read scheduled push id='{entry.id}' fire_at='{entry.fire_at}' title='{entry.PushTitle}'.");
        if (!NotificationSentDateUtility.TryParseTehranDateTimeToLocal(entry.fire_at, out var local))
        {
            Log.Warning(Tag, $"Skipped scheduled push '{entry.id}': invalid fire_at '{entry.fire_at}' (expected Tehran date/time).");
            // Nothing is cancelled here. An earlier reminder under this number is removed by the
            // caller's sweep, unless another entry keeps the number.
            return false;
        }

        // Converted back to a moment before comparing with Now. A time equal to Now already counts
        // as past.
        if (Host.Current.Clock.FromLocal(local) <= Now)
            return Drop($"Skipped past scheduled push id='{entry.id}' fire_at='{entry.fire_at}' (local {local:yyyy-MM-dd HH:mm}).");

        var snapshot = BuildDynamicSnapshot(entry);
        // All three must hold: the id was stored, its content is the same, and the device still
        // has it scheduled. If the device has lost the reminder, an equal snapshot doesn't stop it
        // from being set again.
        if (wasScheduled && Preferences.Current.GetText(snapshotKey) == snapshot && IsDynamicNotificationScheduled(id))
        {
            Log.Info(Tag, $"Scheduled push id='{entry.id}' unchanged; keeping existing notification {id}.");
            return true;
        }

        if (!ScheduleDynamicNotification(id, entry.PushTitle, entry.PushBody, local))
        {
            Log.Warning(Tag, $"Failed to schedule push id='{entry.id}' notificationId={id} fire_at_local='{local:yyyy-MM-dd HH:mm}'.");
            return false;
        }

        Log.Info(Tag, $"Set future scheduled push id='{entry.id}' notificationId={id} fire_at_local='{local:yyyy-MM-dd HH:mm}' title='{entry.PushTitle}'.");
        // Stored only after scheduling has worked, so a failed attempt isn't taken for an
        // unchanged reminder next time.
        Preferences.Current.Set(snapshotKey, snapshot);
        return true;

        // Removes the reminder and its snapshot together, so that the entry is scheduled afresh if
        // it becomes valid later.
        bool Drop(string reason)
        {
            Log.Info(Tag, reason);
            CancelDynamicNotification(id);
            ClearDynamicSnapshot(entry.id);
            return false;
        }
    }

    /// <summary>Whether it is scheduled afterwards.</summary>
    /// <param name="fireTime">By the clock of this device. One that has passed becomes a minute from now.</param>
    public static bool ScheduleDynamicNotification(int notificationId, string title, string body, DateTime fireTime)
    {
        Replace(new Reminder(notificationId, MobileNotificationBootstrap.CampaignChannelId, title, body, Host.Current.Clock.FromLocal(fireTime)));
        Log.Info(Tag, $"Android schedule verify id={notificationId} status={Reminders.StatusOf(notificationId)} fire_at_local='{fireTime:yyyy-MM-dd HH:mm}' exact=True");
        // Asks for the status after the replacement, so the result tells what is really scheduled
        // and not just that it was tried.
        return IsDynamicNotificationScheduled(notificationId);
    }

    public static bool IsDynamicNotificationScheduled(int id) => Reminders.StatusOf(id) == ReminderStatus.Scheduled;

    public static void CancelDynamicNotification(int id) => Reminders.Cancel(id);

    public static void ClearDynamicSnapshot(string? entryId) => Preferences.Current.Delete(PrefsKeyDynamicSnapshotPrefix + entryId);

    /// <summary>
    /// Holds what the reminder shows and when. The region flag makes a switch of region count as a
    /// change even where the texts are equal.
    /// </summary>
    public static string BuildDynamicSnapshot(GameInfoScheduledPushNotification entry) => $"{entry.fire_at}|{entry.PushTitle}|{entry.PushBody}|foreign={LocalizationManager.IsForeign}";

    [Spare]
    public static List<int> GetDynamicNotificationIdsForDismissal() => LoadDynamicNotificationIds();

    public static void SaveDynamicNotificationIds(IEnumerable<int> ids) => Preferences.Current.Set(PrefsKeyDynamicNotificationIds, string.Join(',', ids));

    /// <summary>
    /// Parts that aren't numbers are skipped, so "1100,,x,1205" gives 1100 and 1205, and an empty
    /// text gives an empty list.
    /// </summary>
    public static List<int> LoadDynamicNotificationIds() =>
        [.. Preferences.Current.GetText(PrefsKeyDynamicNotificationIds).Split(',').Select(part => int.TryParse(part, out var id) ? id : (int?)null).OfType<int>()];
}

/*
 * Holds the seen ids in a list and mirrors it as JSON in the device's preferences. The constructor
 * loads the stored list through the same append step that later additions use, so both drop
 * duplicates and keep the limit. Only an addition that brings something new is written back.
 */
using System.Text.Json;

namespace Brelta.Client;

/// <summary>The ids of the notifications that the player has seen last, oldest first. They are kept on the device.</summary>
sealed class SeenNotifications
{
    const int MaxSeenNotificationIds = 100;

    readonly List<string> seenNotificationIds = [];

    public SeenNotifications() => LoadSeenNotificationIdsFromPrefs();

    /// <summary>
    /// A null or empty id counts as not lacking, so it is neither reported as unseen nor stored.
    /// </summary>
    public bool Lacks(string? id) => !string.IsNullOrEmpty(id) && !seenNotificationIds.Contains(id);

    public void Add(IEnumerable<string?> seen)
    {
        if (Append(seen))
            SaveSeenNotificationIdsToPrefs();
    }

    bool Append(IEnumerable<string?> seen)
    {
        // Lacks looks only at the stored list; Distinct removes repeats within the batch itself.
        List<string> fresh = [.. seen.OfType<string>().Where(Lacks).Distinct()];
        seenNotificationIds.AddRange(fresh);
        TrimSeenIds();
        return fresh.Count > 0;
    }

    /// <summary>
    /// Cuts from the front, where the oldest are: of 103 ids the first 3 go. Below the limit the
    /// count is held at 0, as a negative one would throw.
    /// </summary>
    void TrimSeenIds() => seenNotificationIds.RemoveRange(0, Math.Max(0, seenNotificationIds.Count - MaxSeenNotificationIds));

    void LoadSeenNotificationIdsFromPrefs()
    {
        try
        {
            Append(Wire.Read<List<string?>>(Preferences.Current.GetText(StaticData.SeenNotificationIdsPrefsKey)) ?? []);
        }
        catch (JsonException error)
        {
            Log.Warning(nameof(AllData), $"AllData: failed to load seen notification ids: {error.Message}");
        }
    }

    void SaveSeenNotificationIdsToPrefs() => Preferences.Current.Set(StaticData.SeenNotificationIdsPrefsKey, Wire.Write(seenNotificationIds));

    public void Clear()
    {
        seenNotificationIds.Clear();
        Preferences.Current.Delete(StaticData.SeenNotificationIdsPrefsKey);
    }
}

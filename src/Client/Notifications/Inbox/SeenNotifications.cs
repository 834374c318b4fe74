using System.Text.Json;

namespace Brelta.Client;

/// <summary>The ids of the notifications that the player has seen last, oldest first. They are kept on the device.</summary>
sealed class SeenNotifications
{
    const int MaxSeenNotificationIds = 100;

    List<string> ids = [];

    public SeenNotifications()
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

    public bool Lacks(string? id) => !string.IsNullOrEmpty(id) && !ids.Contains(id);

    public void Add(IEnumerable<string?> seen)
    {
        if (Append(seen))
            Preferences.Current.Set(StaticData.SeenNotificationIdsPrefsKey, Wire.Write(ids));
    }

    bool Append(IEnumerable<string?> seen)
    {
        List<string> fresh = [.. seen.OfType<string>().Where(Lacks).Distinct()];
        ids = [.. ids.Concat(fresh).TakeLast(MaxSeenNotificationIds)];
        return fresh.Count > 0;
    }

    public void Clear()
    {
        ids.Clear();
        Preferences.Current.Delete(StaticData.SeenNotificationIdsPrefsKey);
    }
}

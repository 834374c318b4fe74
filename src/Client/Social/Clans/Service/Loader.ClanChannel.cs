using System.Text.Json;

namespace Brelta.Client;

// What this device remembers of the player's clan.
public sealed partial class Loader
{
    public void SaveGroupChannels(string? currentGroupId, string? lastGroupMessage) => Preferences.Current.Set(staticData.channelsGroupPref,
        Wire.Write(new GroupChannelsData { lastGroupMessage = lastGroupMessage, currentGroupId = currentGroupId }));

    /// <summary>A damaged value counts as none: it holds only a read mark, and must not keep the game from starting.</summary>
    public GroupChannelsData LoadGroupChannels()
    {
        try
        {
            return Wire.Read<GroupChannelsData>(Preferences.Current.GetText(staticData.channelsGroupPref)) ?? new();
        }
        catch (JsonException error)
        {
            Log.Warning(nameof(Loader), $"The stored state of the clan's chat can't be read: {error.Message}");
            return new();
        }
    }

    public void ResetChannels() => Preferences.Current.Delete(staticData.channelsGroupPref);

    /// <summary>True once for each clan in a row: only the last one is remembered.</summary>
    public bool IsJoiningFirstTime(string groupId)
    {
        if (Preferences.Current.Has(staticData.JoinedGroup) && Preferences.Current.GetText(staticData.JoinedGroup) == groupId)
            return false;
        Preferences.Current.Set(staticData.JoinedGroup, groupId);
        return true;
    }

    public string GetLastHomeGroupId() => Preferences.Current.GetText(StaticData.LastHomeGroupIdPrefsKey);

    public void SetLastHomeGroupId(string? groupId) => Preferences.Current.Set(StaticData.LastHomeGroupIdPrefsKey, groupId ?? "");
}

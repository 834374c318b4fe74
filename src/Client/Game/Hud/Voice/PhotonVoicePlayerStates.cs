using System.Text.Json;

namespace Brelta.Client;

/// <summary>Whom the player has muted, which outlives the match, and who is who in the voice room.</summary>
public static class PhotonVoicePlayerStates
{
    public const string _key = "_PhotonVoicePlayerState_";

    sealed class Participants : Dictionary<string, PlayerVoiceData>;

    /// <summary>By user id.</summary>
    [Spare]
    public static Dictionary<string, PlayerVoiceData> playerIdMaps => Host.Current.Own<Participants>();

    /// <summary>The stored mutes by user id. What is damaged reads as none.</summary>
    public static Dictionary<string, bool> Load()
    {
        try
        {
            return JsonSerializer.Deserialize<Dictionary<string, bool>>(Preferences.Current.GetText(_key, "{}")) ?? [];
        }
        catch (JsonException)
        {
            return [];
        }
    }

    /// <summary>Whether the player has muted somebody. Anybody new is stored as well.</summary>
    public static bool GetValue(string userId, bool ifNew = false)
    {
        if (Load().TryGetValue(userId, out var isMuted))
            return isMuted;
        SetValue(userId, ifNew);
        return ifNew;
    }

    public static void SetValue(string userId, bool isMuted) => AddOrSet(userId, isMuted);

    public static void AddOrSet(string userId, bool isMuted)
    {
        var mutes = Load();
        mutes[userId] = isMuted;
        Preferences.Current.Set(_key, JsonSerializer.Serialize(mutes));
    }

    [Spare]
    public static void Delete() => Preferences.Current.Delete(_key);
}

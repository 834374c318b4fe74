using System.Text.Json;
using Nakama;

namespace Brelta.Client;

// The server keeps a player's record as the metadata of their user. One that can't be read is left out of its list.
public sealed partial class Loader
{
    public const int Friend = 0, RequestSent = 1, RequestReceived = 2;
    const int AsksToJoin = 3;

    public static PlayerInfo? GetPlayerInfo(string? metadata)
    {
        try
        {
            var record = Wire.Read<PlayerInfo>(metadata);
            record?.levelUpThreshold = GetLevelupThreshold(record.level);
            return record;
        }
        catch (Exception error) when (error is JsonException or FormatException)
        {
            Log.Warning(nameof(Loader), $"=====>Error::::: Failed to parse PlayerInfo metadata :{error.Message}");
            return null;
        }
    }

    public static PlayerInfo? GetPlayerInfo(IApiAccount? account) => GetPlayerInfo(account?.User);

    public static PlayerInfo? GetPlayerInfo(IApiUser? user)
    {
        if (user is null || GetPlayerInfo(user.Metadata) is not { } record)
            return null;
        record.UserId = user.Id;
        record.username = user.Username;
        record.playerName = user.DisplayName;
        record.entranceTimestamp = TryParseCreateTimeToUtc(user.CreateTime)?.ToUnixTimeSeconds() ?? 0;
        return record;
    }

    public static List<PlayerInfo> GetPlayersInfo(IEnumerable<IApiUser?>? users) => [.. (users ?? []).Select(GetPlayerInfo).OfType<PlayerInfo>()];

    /// <summary>Blocked players are in none of the lists.</summary>
    public static FriendFetchData GetFriendsData(IEnumerable<IApiFriend?>? entries)
    {
        var byState = (entries ?? []).ToLookup(entry => entry?.State, entry => entry?.User);
        return new(GetPlayersInfo(byState[Friend]), GetPlayersInfo(byState[RequestReceived]), GetPlayersInfo(byState[RequestSent]));
    }

    public static (List<PlayerInfo> Members, List<PlayerInfo> JoinRequests) GetGroupMembers(IEnumerable<IGroupUserListGroupUser?>? entries)
    {
        List<PlayerInfo> members = [], joinRequests = [];
        foreach (var entry in entries ?? [])
        {
            if (entry is null || GetPlayerInfo(entry.User) is not { } record)
                continue;
            // Only the members of the own clan are followed. Of all others this is all that is ever known.
            record.online |= entry.User.Online;
            if (entry.State != AsksToJoin)
                record.memberStatus = entry.State switch { 0 => MemberStatus.SuperAdmin, 1 => MemberStatus.Admin, _ => MemberStatus.Member };
            (entry.State == AsksToJoin ? joinRequests : members).Add(record);
        }

        return (members, joinRequests);
    }

    /// <exception cref="JsonException">The reply can't be read.</exception>
    public static List<PlayerInfo> LoadSuggestPlayers(string? reply, string? ownUsername)
    {
        List<PlayerInfo> players = [];
        foreach (var entry in Wire.Read<RandomPlayers>(reply)?.random_players ?? [])
        {
            if (entry?.metadata is not { } record || entry.username == ownUsername)
                continue;
            record.UserId = entry.userId;
            record.username = entry.username;
            record.playerName = entry.display_name;
            record.levelUpThreshold = GetLevelupThreshold(record.level);
            players.Add(record);
        }

        return players;
    }

    /// <summary>The experience that leads from a level to the next.</summary>
    public static int GetLevelupThreshold(int level) => (int)Math.Pow(level, 4) + 1;

    /// <exception cref="JsonException">The reply is empty or can't be read.</exception>
    [Spare]
    public static int GetLevelUpThreshold(string? reply) => (Wire.Read<LevelUpThreshold>(reply) ?? throw new JsonException("The reply is empty.")).threshold;
}

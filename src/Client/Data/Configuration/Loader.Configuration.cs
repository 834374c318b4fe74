using System.Runtime.CompilerServices;
using System.Text.Json;
using System.Text.Json.Nodes;

namespace Brelta.Client;

// What the server tells every player alike. A blank reply gives null; one that can't be read throws.
public sealed partial class Loader
{
    static readonly string[] recentMatchKeys = ["recentMatch", "recent_match"];
    static readonly string[] recentMatchHolders = ["gameInfo", "game_info", "payload", "data"];

    public static GameInfo? LoadGameInfo(string? reply)
    {
        var info = Wire.Read<GameInfo>(reply);
        if (info is { recentMatch: null or { HasMatchId: false } } && Wire.TryParse(reply) is { } root)
            info.recentMatch = TryExtractRecentMatch(root) ?? info.recentMatch;
        return info;
    }

    /// <summary>Servers of different ages put the player's last match in different places. The first that names a match counts.</summary>
    static RecentMatchInfo? TryExtractRecentMatch(JsonObject root)
    {
        var holders = recentMatchHolders.Select(key => root[key]).OfType<JsonObject>().Prepend(root);
        return holders.SelectMany(holder => recentMatchKeys.Select(key => holder[key])).OfType<JsonObject>()
            .Select(Wire.ReadLeniently<RecentMatchInfo>).FirstOrDefault(match => match.HasMatchId);
    }

    public static GameRules? LoadRules(string? reply) => Wire.Read<GameRules>(reply);

    public static Statics? LoadStatics(string? reply) => Wire.Read<Statics>(reply);

    public static BannedWordsData? LoadInsults(string? reply) => Wire.Read<BannedWordsData>(reply);

    /// <summary>For what the game can do without: a reply that can't be read gives a warning and null.</summary>
    static T? Tolerate<T>(Func<T?> read, [CallerMemberName] string member = "") where T : class
    {
        try
        {
            return read();
        }
        catch (Exception error)
        {
            Log.Warning(nameof(Loader), $"{member} failed: {error.Message}");
            return null;
        }
    }
}

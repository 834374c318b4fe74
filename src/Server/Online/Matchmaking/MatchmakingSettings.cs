/*
 * Gives the "matchmaking" content of a server a typed form; the caller passes the server to read
 * from.
 */
namespace Brelta.Server;

/// <summary>content/server/matchmaking.json</summary>
sealed record MatchmakingSettings(double botsAfterSeconds, double companyExtraSeconds, double newcomerExtraSeconds, int[] botAvatars, int[] botPawns)
{
    public static MatchmakingSettings Of(GameServer server) => server.Content.Read<MatchmakingSettings>("matchmaking");
}

using System.Text.Json.Serialization;

namespace Brelta.Client;

public sealed class TournamentLeaderboard
{
    [JsonConverter(typeof(TournamentTopPlayersConverter))]
    public List<TournamentLeaderboardPlayer>? top_players;

    /// <summary>Below 1 for a player who is not ranked.</summary>
    public int user_rank;

    public int user_score;
}

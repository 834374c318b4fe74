/*
 * Carries a found match as plain fields: its id, players, mode, turn order and orchestration flag.
 */
namespace Brelta.Client;

/// <summary>A found match as a whole.</summary>
[Spare]
public sealed class MatchData
{
    public string? MatchId;
    public List<string>? PlayerIds;
    public MatchmakingUserData? PlayersData;
    public GameMode GameMode;
    public List<string>? TurnOrderUserIds;
    public bool ServerTurnOrchestration;
}

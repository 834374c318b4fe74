namespace Brelta.Client;

// What the server keeps of a match for those who come back to it.
public partial class ServerHandler
{
    /// <summary>Leaves the board of a relayed match with the server. A failure reaches the caller.</summary>
    [Spare]
    public Task SendMatchState(string states, string match_id) => Send("set_match_state", new { match_id, state = states });

    /// <summary>The board that was left there; empty when it can't be had.</summary>
    [Spare]
    public Task<string> GetMatchState(string match_id) =>
        Guard("Failed to fetch slogs : ", async () => (await Ask<MatchState>("get_match_state", new { match_id })).state ?? "", failure: "");

    public void ClearStates(string match_id) => Send("clear_match_state", new { match_id }).IgnoreFailure();

    [Spare]
    public Task<List<string>> GetPresentUserIds(string? match_id) => Guard("", async () =>
    {
        // The id of a relayed match ends in a dot, after which others name their node.
        var reply = await Send("list_match_presences", new { match_id = match_id is [.. var bare, '.'] ? bare : match_id });
        return Wire.Read<PresentUserIds>(reply)?.user_ids ?? [];
    }, _ => []);

    /// <summary>The player will not be offered to come back to that match.</summary>
    public async Task<bool> ClearRecentMatchAsync(string? matchId = null) =>
        (await Act($"ClearRecentMatch failed. matchId='{matchId}': ", () => Send("clear_recent_match", Present(("match_id", matchId?.Trim()))))).Success;

    /// <param name="state">1 in the match, 0 on the way back.</param>
    public Task SetMatchPlayerState(string matchId, string playerId, int state) =>
        Act($"SetMatchPlayerState failed. matchId='{matchId}', playerId='{playerId}', state={state}. Exception: ",
            () => Send("setmatchplayerstate", new { match_id = matchId, player_id = playerId, state }));

    /// <summary>Throws when there is no readable reply.</summary>
    [Spare]
    public async Task<(List<string> Order, Dictionary<string, int> States)> GetMatchPlayerStates(string matchId)
    {
        var reply = await Ask<PlayerGameStateInfo>("getmatchplayerstates", new { match_id = matchId });
        return (reply.order ?? [], reply.states ?? []);
    }
}

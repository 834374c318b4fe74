/*
 * Hands a ticket to the server's matchmaking queue, tries to take a player or a party out of it,
 * and asks for a solo match. The calls run inside Guard with false or null as their failure value,
 * so a caller tests the result.
 */
namespace Brelta.Client;

// The server's queue of those who look for a match.
public partial class ServerHandler
{
    /// <summary>True once the ticket was handed over, whatever the server made of it.</summary>
    public Task<bool> StartMatchmakingAsync(GameMode gameMode, string? ticketId) => Guard("[ServerHandler] start_matchmaking failed: ", async () =>
    {
        if (string.IsNullOrEmpty(ticketId))
            return false;
        await Send("start_matchmaking", new StartMatchmakingPayload { game_mode = $"{gameMode}", ticket_id = ticketId });
        MatchmakingDebugLog.Log($"RPC start_matchmaking ok mode={gameMode} ticket={MatchmakingDebugLog.ShortId(ticketId)}");
        return true;
    }, failure: false);

    /// <summary>Null when the server did not say.</summary>
    public Task<TryCancelMatchmakingResponse?> TryCancelMatchmakingAsync(string? partyId = null, IEnumerable<string>? memberIds = null) =>
        Guard("[ServerHandler] try_cancel_matchmaking failed: ", async () =>
        {
            // Present drops a missing party id, and an empty member list too. Called without
            // arguments, this sends an object with no keys.
            var reply = await Send("try_cancel_matchmaking", Present(("party_id", partyId), ("member_ids", ArrayOf(memberIds))));
            if (string.IsNullOrEmpty(reply))
                MatchmakingDebugLog.Warn("RPC try_cancel_matchmaking returned empty");
            else
                MatchmakingDebugLog.Log($"RPC try_cancel_matchmaking response={reply}");
            return Wire.Read<TryCancelMatchmakingResponse>(reply);
        }, _ => null);

    /// <summary>Null when there is no match.</summary>
    [Spare]
    public Task<CreateMatchResponse?> CreateSoloMatchmakingMatchAsync(CreateSoloMatchmakingMatchPayload? payload) =>
        Guard("create_solo_matchmaking_match RPC failed: ", async () =>
        {
            var reply = payload is null ? null : Wire.Read<CreateMatchResponse>(await Send("create_solo_matchmaking_match", payload));
            // Only success false together with no match id counts as a refusal. A reply that says
            // false but names a match is handed on, so success alone doesn't tell the caller
            // whether there is one. Null, as from a null payload, leaves here too.
            if (reply is not { success: false, match_id: null or "" })
                return reply;
            Warn($"create_solo_matchmaking_match failed: {reply.error ?? "unknown"}");
            return null;
        }, _ => null);
}

namespace Brelta.Client;

/// <summary>The server's answer to something that a seat asked for. It names the request only by its kind.</summary>
public sealed class ActionResult(IReadOnlyDictionary<string, string> state, string rawJson)
{
    public IReadOnlyDictionary<string, string> State => state;
    public string RawJson => rawJson;
    public ServerRefusal Refusal { get; } = ServerRefusal.From(state);

    /// <summary>Whether the server agreed. An answer that doesn't say otherwise is a yes.</summary>
    public bool IsAccepted => !state.ContainsKey("success") || state.Flag("success");

    /// <summary>The op code of the request that is answered; -1 when it isn't named.</summary>
    public long OpCode { get; } = state.Int("actionOpCode") ?? state.Int("action_opcode") ?? -1;

    public bool IsChanceMove => OpCode == OpCodes.MoveForChance;
    public bool IsTurnCompleteAction => state.Flag("isTurnCompleteAction", "is_turn_complete_action");

    /// <summary>A purchase that was asked for twice: the second refusal confirms the first.</summary>
    public bool IsBuyAlreadyOwned => OpCode == OpCodes.BuyTile && Refusal.EffectiveKey == "ALREADY_OWNED";

    public int BuyTileId => new[] { state.Int("id"), state.Int("tileId"), state.Int("tile_id") }
        .Concat(state.Keys.Select(MatchStateKeys.TileIdOf)).FirstOrDefault(id => id >= 0) ?? -1;

    /// <summary>A roll to be shown. Null when the result only repeats the numbers of one.</summary>
    public AuthoritativeTossFromServer? ReadDiceToss() =>
        (AuthoritativeTossFromServer.TryParseJson(rawJson) ?? AuthoritativeTossFromServer.TryParseDictionary(state, rawJson))
            is { ShouldApplyAsTossDice: true } toss ? toss : null;

    /// <summary>Building, a loan or an offer; or money that moves while the own pawn waits for its walk. Such a result leaves the turn alone.</summary>
    public bool IsSideAction(bool isWalkWaiting) => Player.IsSideActionGameplayOpcode(OpCode)
        || (isWalkWaiting && OpCode is not (OpCodes.BuyTile or OpCodes.TossDice) && ReadDiceToss() is null && state.HasSeatEntries);
}

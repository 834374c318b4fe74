using System.Text.Json;

namespace Brelta.Client;

/// <summary>The server's answer to a payment during a match, or why there was none.</summary>
public sealed class SpendOperationMatchResult : ServerRefusal
{
    public bool success;
    public string? operation;
    public string? requestId;

    /// <summary>The player's record after the payment.</summary>
    public PlayerInfo? updated_metadata;

    public int spent_gem;
    public int spent_coin;
    public int reroll_index = -1;
    public int throwingItemId;

    /// <summary>How many tickets or cards were used up.</summary>
    public int consumed;

    // The new roll, when a reroll was paid for.
    public int amount = -1;
    public int playerIndex = -1;
    public string? userId;
    public bool isReroll;
    public int actionOpCode = -1;
    public float rerollWindowSecondsRemaining = -1;
    public int rollSeq = -1;

    public bool HasAuthoritativeTossPayload => amount >= 1 && (playerIndex >= 0 || !string.IsNullOrEmpty(userId));

    /// <exception cref="JsonException">The text is something else.</exception>
    /// <param name="payer">Their record as it was before.</param>
    public static SpendOperationMatchResult Parse(string rawJson, PlayerInfo? payer)
    {
        var root = Wire.Parse(rawJson);
        var state = FlatMessage.From(root);
        var result = Read<SpendOperationMatchResult>(state);
        result.success = state.Flag("success");
        result.operation = state.Text("operation");
        result.requestId = state.Text("requestId", "request_id");
        result.updated_metadata = MatchRecords.ReadPlayer(root["updated_metadata"], payer);
        result.spent_gem = state.Int("spent_gem") ?? 0;
        result.spent_coin = state.Int("spent_coin") ?? 0;
        result.reroll_index = state.Int("reroll_index") ?? -1;
        result.throwingItemId = state.Int("throwingItemId") ?? 0;
        result.consumed = state.Int("consumed") ?? 0;
        result.amount = state.Int("amount") ?? -1;
        result.playerIndex = state.Int("playerIndex") ?? -1;
        result.userId = state.Text("userId", "user_id");
        result.isReroll = state.Flag("isReroll", "is_reroll");
        result.actionOpCode = AuthoritativeWireInt.Read(state, "actionOpCode", "action_opcode");
        result.rerollWindowSecondsRemaining = FlatMessage.ToFloat(state.Text("rerollWindowSecondsRemaining", "reroll_window_seconds_remaining")) ?? -1;
        result.rollSeq = AuthoritativeWireInt.Read(state, "rollSeq", "roll_seq");
        return result;
    }

    /// <param name="rawJson">The whole answer, which also knows where the roll leads.</param>
    public AuthoritativeTossFromServer? ToAuthoritativeToss(string? rawJson) =>
        AuthoritativeTossFromServer.TryParseJson(rawJson) ?? (!HasAuthoritativeTossPayload ? null : new AuthoritativeTossFromServer
        {
            Amount = amount,
            GlobalPlayerIndex = playerIndex,
            UserId = userId,
            IsReroll = isReroll,
            ActionOpCode = actionOpCode,
            RerollWindowSecondsRemaining = rerollWindowSecondsRemaining,
            RollSeq = rollSeq,
        });
}

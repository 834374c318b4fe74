namespace Brelta.Client;

/// <summary>One roll of the server's die, from its broadcast or from the result of a request. Numbers are -1 while unknown.</summary>
public sealed class AuthoritativeTossFromServer
{
    public int Amount = -1;
    public string? UserId;

    /// <summary>Names the roller when no user id came.</summary>
    public int GlobalPlayerIndex = -1;

    /// <summary>The public service whose rent this roll decides.</summary>
    public int PublicServiceRentTileId = -1;

    public AuthoritativeLandingPlan? LandingPlan;
    public float RerollWindowSecondsRemaining = -1;
    public int RollSeq = -1;
    public bool IsReroll;

    /// <summary>The request that the message answers.</summary>
    public int ActionOpCode = -1;

    public bool FromTurnTimeout;
    public float DiceToMoveDelaySeconds = -1;

    /// <summary>The server is finishing a turn that its player left open.</summary>
    public bool IsTurnCompleteAction;

    public bool HasToss => Amount >= 1 && (!string.IsNullOrEmpty(UserId) || GlobalPlayerIndex >= 0);

    /// <summary>The results of later steps repeat the roll's numbers; they are no roll to show.</summary>
    public bool ShouldApplyAsTossDice => HasToss && !IsPostLandGameplayOpcode(ActionOpCode) && !Player.IsSideActionGameplayOpcode(ActionOpCode)
        && (ActionOpCode == OpCodes.TossDice || IsReroll || (ActionOpCode < 0 && RollSeq >= 0));

    public static bool IsPostLandGameplayOpcode(long actionOpCode) => actionOpCode is OpCodes.BuyTile or OpCodes.UpdateTileInfo or OpCodes.RentTile
        or OpCodes.PayTax or OpCodes.GoToJail or OpCodes.ReachJail or OpCodes.PassGo or OpCodes.PayForChance or OpCodes.RecieveForChance
        or OpCodes.MoveForChance or OpCodes.Move or OpCodes.LandOnMoveTarget or OpCodes.PassBuyTile;

    public static AuthoritativeTossFromServer? TryParseDictionary(IReadOnlyDictionary<string, string>? state, string? rawJson = null) =>
        Read(state, state.Trimmed("userId", "user_id"), rawJson);

    public static AuthoritativeTossFromServer? TryParseJson(string? rawJson)
    {
        var state = Wire.TryParse(rawJson) is { } root ? FlatMessage.ScalarsOf(root) : null;
        return Read(state, state.Present("userId", "user_id"), rawJson);
    }

    static AuthoritativeTossFromServer? Read(IReadOnlyDictionary<string, string>? state, string? userId, string? rawJson)
    {
        var toss = new AuthoritativeTossFromServer
        {
            Amount = Number("amount"),
            UserId = userId,
            GlobalPlayerIndex = Number("playerIndex", "player_index"),
            PublicServiceRentTileId = state.Int("publicServiceRentTileId") ?? -1,
            IsReroll = Flag("isReroll", "is_reroll"),
            ActionOpCode = Number("actionOpCode", "action_opcode"),
            RerollWindowSecondsRemaining =
                Seconds("rerollWindowSecondsRemaining", "reroll_window_seconds_remaining", "rerollWindowSeconds", "reroll_window_seconds"),
            RollSeq = Number("rollSeq", "roll_seq"),
            FromTurnTimeout = Flag("fromTurnTimeout", "from_turn_timeout"),
            DiceToMoveDelaySeconds = Seconds("diceToMoveDelaySeconds", "dice_to_move_delay_seconds"),
            IsTurnCompleteAction = Flag("isTurnCompleteAction", "is_turn_complete_action"),
        };
        if (!toss.HasToss)
            return null;
        toss.LandingPlan = AuthoritativeLandingPlan.Resolve(state, rawJson);
        ApplyTurnCompleteActionToLandingPlan(toss);
        return toss;

        // A value that is there and unreadable counts as 0, not as unknown.
        int Number(params ReadOnlySpan<string> keys) => state.Present(keys) is { } text ? FlatMessage.ToInt(text) ?? 0 : -1;
        float Seconds(params ReadOnlySpan<string> keys) => state.Present(keys) is { } text ? FlatMessage.ToFloat(text) ?? 0 : -1;
        bool Flag(params ReadOnlySpan<string> keys) => FlatMessage.IsTrue(state.Present(keys));
    }

    /// <summary>Lets the pawn wait for no tap in a turn that the server finishes.</summary>
    public static void ApplyTurnCompleteActionToLandingPlan(AuthoritativeTossFromServer? toss)
    {
        if (toss is not { IsTurnCompleteAction: true })
            return;
        toss.LandingPlan ??= new();
        toss.LandingPlan.IsTurnCompleteAction = true;
        toss.LandingPlan.AwaitPawnMove = false;
    }
}

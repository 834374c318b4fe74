/*
 * Builds one landing plan out of the several places where a message may describe it. Resolve reads
 * the raw JSON and the flat state separately and joins them with MergePlans, the JSON having
 * precedence. Each source goes through Read, which gives null when nothing about a landing is
 * told, so null simply drops out of a merge. Two rules are renewed after reading and after
 * merging: the chance card carries the plan's landing tile, and a turn that the server completes
 * doesn't wait for the pawn.
 */
using System.Text.Json.Nodes;

namespace Brelta.Client;

/// <summary>
/// What the server knows of a move when it rolls: where it ends and what that costs. With it the seat walks and shows the landing
/// without waiting. Numbers and tiles are -1 while unknown.
/// </summary>
public sealed class AuthoritativeLandingPlan
{
    /// <summary>
    /// Tile 0 is a real tile, so unknown has to be -1 and tests must use &gt;= 0.
    /// </summary>
    public int LandingTileId = -1;
    public int PawnFromTileId = -1;
    public int MoveSeq = -1;
    public AuthoritativeMoveKind MoveKind;
    public string? LandingTileType;
    public int RentAmount = -1;
    public int TaxAmount = -1;
    public int UtilityDice = -1;
    public bool PassGo;

    /// <summary>The server waits for the seat to start the walk.</summary>
    public bool AwaitPawnMove = true;

    public bool IsTurnCompleteAction;
    public AuthoritativeChancePreview? ChancePreview;

    public bool HasLandingTile => LandingTileId >= 0;

    public bool HasPawnFromTile => PawnFromTileId >= 0;

    public static bool IsChanceLandingType(string? landingTileType) => landingTileType.Mentions("chance");

    public static bool IsPublicServiceLandingType(string? landingTileType) => landingTileType.Mentions("PublicService");

    /// <summary>The plan of a message, from wherever in it something stands.</summary>
    public static AuthoritativeLandingPlan? Resolve(IReadOnlyDictionary<string, string>? state, string? rawJson) =>
        MergePlans(TryParseFromActionResultJson(rawJson), TryParse(state));

    public static AuthoritativeLandingPlan? TryParse(IReadOnlyDictionary<string, string>? state)
    {
        var plan = Read(state, AuthoritativeChancePreview.TryParseFromState(state));
        // Read leaves the move's number and kind alone, so a plan made by TryParseFromJObject
        // keeps -1 and None.
        plan?.MoveSeq = AuthoritativeMoveContract.ParseMoveSeq(state);
        plan?.MoveKind = AuthoritativeMoveContract.ParseMoveKind(state);
        return plan;
    }

    /// <summary>
    /// A card in an object of its own is preferred; only when that yields none is the root searched
    /// for loose keys.
    /// </summary>
    public static AuthoritativeLandingPlan? TryParseFromJObject(JsonObject? root) => root is null
        ? null
        : Read(FlatMessage.ScalarsOf(root), AuthoritativeChancePreview.TryParseFromToken(root.First("chancePreview", "chance_preview"))
            ?? AuthoritativeChancePreview.TryParseFlatFromJObject(root));

    /// <summary>
    /// The order of the sources is their precedence: the root wins over snapshot, and snapshot over
    /// result. A source that is missing or no object gives a null plan, which MergePlans passes
    /// over.
    /// </summary>
    public static AuthoritativeLandingPlan? TryParseFromActionResultJson(string? rawJson) => Wire.TryParse(rawJson) is { } root
        ? new[] { root, root["snapshot"], root["result"] }.Select(source => TryParseFromJObject(source as JsonObject)).Aggregate(MergePlans)
        : null;

    /// <summary>Null when the message says nothing about a landing.</summary>
    static AuthoritativeLandingPlan? Read(IReadOnlyDictionary<string, string>? state, AuthoritativeChancePreview? card)
    {
        // An amount that is told as 0 stays 0 and differs from the -1 of a missing one. Waiting
        // for the pawn is the default, so only a value that is present and not true turns it off.
        var plan = new AuthoritativeLandingPlan
        {
            LandingTileId = state.Int("landingTileId", "landing_tile_id") ?? -1,
            PawnFromTileId = state.Int("pawnFromTileId", "pawn_from_tile_id") ?? -1,
            LandingTileType = state.Text("landingTileType", "landing_tile_type"),
            RentAmount = state.Int("rentAmount") ?? -1,
            TaxAmount = state.Int("taxAmount") ?? -1,
            UtilityDice = state.Int("utilityDice") ?? -1,
            PassGo = state.Flag("passGo"),
            AwaitPawnMove = state.Present("awaitPawnMove", "await_pawn_move") is not { } awaits || FlatMessage.IsTrue(awaits),
            IsTurnCompleteAction = FlatMessage.IsTrue(state.Present("isTurnCompleteAction", "is_turn_complete_action")),
            ChancePreview = card,
        };
        card?.TileId = plan.LandingTileId;
        ApplyTurnCompleteActionRules(plan);
        // A rent of 0 is enough to keep the plan. The start tile, the tile type, the utility dice
        // or the turn flag alone are not: a message with only utilityDice 4 gives null.
        return plan.HasLandingTile || card is not null || plan.RentAmount >= 0 || plan.TaxAmount >= 0 || plan.PassGo ? plan : null;
    }

    /// <summary>Fills what the first plan lacks from the second, in place.</summary>
    public static AuthoritativeLandingPlan? MergePlans(AuthoritativeLandingPlan? primary, AuthoritativeLandingPlan? secondary)
    {
        // With one side missing the other comes back as the same object, not a copy.
        if (primary is null || secondary is null)
            return primary ?? secondary;
        primary.ChancePreview ??= secondary.ChancePreview;
        Fill(ref primary.LandingTileId, secondary.LandingTileId);
        // Must follow the two lines above, as both the card and the tile may have just come from
        // the second plan. With a card but tile -1 in the first and tile 12 in the second, plan
        // and card both end at 12. A card taken over is shared with the second plan, so this
        // writes to it there too.
        primary.ChancePreview?.TileId = primary.LandingTileId;
        Fill(ref primary.PawnFromTileId, secondary.PawnFromTileId);
        Fill(ref primary.RentAmount, secondary.RentAmount);
        Fill(ref primary.TaxAmount, secondary.TaxAmount);
        Fill(ref primary.UtilityDice, secondary.UtilityDice);
        if (string.IsNullOrEmpty(primary.LandingTileType))
            primary.LandingTileType = secondary.LandingTileType;
        primary.PassGo |= secondary.PassGo;
        primary.IsTurnCompleteAction |= secondary.IsTurnCompleteAction;
        // The flag may have come from the second plan, while AwaitPawnMove still holds the first
        // one's value.
        ApplyTurnCompleteActionRules(primary);
        return primary;

        static void Fill(ref int field, int other)
        {
            if (field < 0 && other >= 0)
                field = other;
        }
    }

    /// <summary>
    /// Works one way: it clears the wait, and without the flag it leaves the value as it was read.
    /// </summary>
    public static void ApplyTurnCompleteActionRules(AuthoritativeLandingPlan? plan)
    {
        if (plan is { IsTurnCompleteAction: true })
            plan.AwaitPawnMove = false;
    }
}

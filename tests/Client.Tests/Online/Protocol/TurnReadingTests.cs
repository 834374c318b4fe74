/*
 * Each test feeds one reader with keys written in single quotes and compares the outcome. Json
 * makes a JSON object of them and State the flat dictionary that FlatMessage yields, because
 * several readers accept one form or the other, or both. The last two tests go the other way and
 * check outgoing requests and lists packed into a text.
 */
namespace Brelta.Client.Tests.Online;

/// <summary>Rolls, landing plans and the places where a turn is taken up, in every form that the server may give them.</summary>
public sealed class TurnReadingTests
{
    /// <summary>
    /// Adds the outer braces as well, so callers pass bare keys.
    /// </summary>
    static string Json(string keys) => $"{{{keys.Replace('\'', '"')}}}";

    static Dictionary<string, string> State(string keys) => FlatMessage.Parse(Json(keys));

    /// <summary>
    /// Null means that the message cannot be read as a roll at all, for want of a positive amount
    /// or of anyone who rolled; false means that it was read but must not move the dice. A sequence
    /// number, a reroll flag or opcode 2 makes it a roll, but another opcode such as 6 or 36
    /// overrules the first two. An empty user id is no obstacle if a player index is there.
    /// </summary>
    [Theory]
    [InlineData("'amount':4,'user_id':'u'", false)]
    [InlineData("'amount':4,'user_id':'u','roll_seq':5", true)]
    [InlineData("'amount':4,'userId':'u','rollSeq':5,'actionOpCode':6", false)]
    [InlineData("'amount':4,'userId':'u','rollSeq':5,'actionOpCode':'x'", false)]
    [InlineData("'amount':4,'userId':'','playerIndex':1,'action_opcode':2", true)]
    [InlineData("'amount':4,'userId':'u','isReroll':true", true)]
    [InlineData("'amount':4,'userId':'u','isReroll':true,'actionOpCode':36", false)]
    [InlineData("'amount':0,'userId':'u','rollSeq':5", null)]
    [InlineData("'amount':4,'rollSeq':5", null)]
    public void OnlySomeMessagesWithAnAmountAreRolls(string keys, bool? isRoll)
    {
        Assert.Equal(isRoll, AuthoritativeTossFromServer.TryParseJson(Json(keys))?.ShouldApplyAsTossDice);
        // Both entrances must agree, as the same message may arrive as text or as a dictionary.
        Assert.Equal(isRoll, AuthoritativeTossFromServer.TryParseDictionary(State(keys))?.ShouldApplyAsTossDice);
    }

    /// <summary>
    /// The expected text is amount, seat and success. 'steps' counts where 'amount' is missing, and
    /// seat 0 is valid, which is why an unreadable seat becomes -1. The out values are filled even
    /// when reading fails.
    /// </summary>
    [Theory]
    [InlineData("'steps':'4','player_index':2", "4 2 True")]
    [InlineData("'amount':3,'steps':4,'playerIndex':'0'", "3 0 True")]
    [InlineData("'amount':'0','playerIndex':1", "0 1 False")]
    [InlineData("'amount':3,'playerIndex':'none'", "3 -1 False")]
    public void AnOlderWalkNamesItsStepsAndItsSeat(string keys, string expected)
    {
        var isRead = MatchStateHandler.TryParseMoveBcast(State(keys), out var amount, out var globalSeat);
        Assert.Equal(expected, $"{amount} {globalSeat} {isRead}");
    }

    [Fact]
    public void APlanIsGatheredFromAllPartsOfAMessageAndTheFirstWordCounts()
    {
        const string keys = "'landing_tile_id':12,'isTurnCompleteAction':true,'awaitPawnMove':true,"
            + "'snapshot':{'passGo':'1','chancePreview':{'card_id':7,'type':'GiveToBank','value':40}},'result':{'rentAmount':40,'landingTileId':15}";

        // Landing tile 12 at the top wins over 15 in 'result', while the rent comes from 'result'
        // and passGo from 'snapshot'. AwaitPawnMove ends up false although it was sent as true,
        // next to a flag that the turn is complete.
        var plan = AuthoritativeLandingPlan.Resolve(State(keys), Json(keys))!;

        Assert.Equal(12, plan.LandingTileId);
        Assert.Equal(40, plan.RentAmount);
        Assert.True(plan.PassGo);
        Assert.False(plan.AwaitPawnMove);
        Assert.Equal(7, plan.ChancePreview!.CardId);
        Assert.Equal(OpCodes.PayForChance, AuthoritativeChancePreview.ResolveAcceptOpcode(plan.ChancePreview.Type));
        // Origin and move number alone make no plan, and the broken text beside them must not
        // throw.
        Assert.Null(AuthoritativeLandingPlan.Resolve(State("'pawnFromTileId':4,'moveSeq':9"), "{broken"));
    }

    /// <summary>
    /// A named phase is corrected by other keys: a pending landing action turns pawnAnimating into
    /// landing, and a server phase that awaits dice turns pawnMove into dice, except in jail.
    /// Without a name the phase is derived: an amount needs a landing tile to mean pawnMove, and
    /// 'awaitPawnMove':0 takes even that away.
    /// </summary>
    [Theory]
    [InlineData("'turn_phase':'pawn_move','amount':4,'awaitPawnMove':0", "pawnMove")]
    [InlineData("'turnPhase':'waitForPawnLand','landingTileId':5", "pawnAnimating")]
    [InlineData("'turnPhase':'pawnAnimating','pendingLandingAction':'buy'", "landing")]
    [InlineData("'turnPhase':'pawnAnimating','utilityRentAction':'tossDice'", "utilityRent")]
    [InlineData("'turnPhase':'pawnMove','serverTurnPhase':'AwaitingDiceRoll'", "dice")]
    [InlineData("'turnPhase':'pawnMove','serverTurnPhase':'AwaitingDiceRoll','inJail':1", "pawnMove")]
    [InlineData("'amount':4", null)]
    [InlineData("'amount':4,'landingTileId':9", "pawnMove")]
    [InlineData("'amount':4,'landingTileId':9,'awaitPawnMove':0", null)]
    [InlineData("'in_jail':true", "jailBreak")]
    [InlineData("'pawnMoveCommitted':1", "landing")]
    [InlineData("'publicServiceRentTileId':12", "utilityRent")]
    public void ThePhaseOfATurnIsFoundAndPutRight(string keys, string? phase) => Assert.Equal(phase, AutoModeExitResume.TryParseFromState(State(keys))?.TurnPhase);

    /// <summary>
    /// Whole texts are compared, so the order of keys counts too. Numbers are written as texts, a
    /// null user becomes an empty text, and a move number of 0 is still sent.
    /// </summary>
    [Fact]
    public void RequestsHoldOnlyTextsAndLeaveOutWhatIsUnknown()
    {
        Assert.Equal(Json("'requestId':'r','amount':'4','userId':''"), MatchDataJson.MoveRequest(4, null, "r"));
        Assert.Equal(Json("'requestId':'r','id':'9','userId':'u','moveSeq':'0','landingTileId':'9'"), MatchDataJson.RentTileRequest(9, "u", 7, "r", 0, 9));
    }

    [Fact]
    public void ListsInsideATextSurviveUntidyPieces()
    {
        // Spaces around a piece are trimmed, an unreadable amount becomes 0, TRUE is read in any
        // case, and both the empty piece and the c without an amount are dropped.
        Assert.Equal([new("a", 120, false), new("b", 0, true)], MatchDataJson.ParseAuctionResolvedParticipants(" a : 120 ,b:x:TRUE,,c"));
        // The second 5, the x and the negative number disappear, and the order is kept.
        Assert.Equal([3, 5, 7], AuthoritativeMatchFlow.ParseAuctionTileIds("3, 5;5  x,-2,7"));
        Assert.True(MarketplaceOfferHash.TryGetTileIdFromMessage(MarketplaceOfferHash.BuildOfferSellMessage(90, 2, "Yazd", 1, "id"), out var tileId) && tileId == 1);
        // A star inside the tile name makes the message unreadable, and the reader has to refuse
        // it instead of returning a wrong tile.
        Assert.False(MarketplaceOfferHash.TryGetTileIdFromMessage(MarketplaceOfferHash.BuildOfferSellMessage(90, 2, "Ya*zd", 1, "id"), out _));
    }
}

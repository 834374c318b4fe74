/*
 * Feeds raw message texts to a match's GameManager and checks what it reads from them: the own
 * place, rewards and flags, the final standings, and the JSON inside an envelope. The tests that
 * need a match build their own MatchFixture, so no seat, bankruptcy or result passes from one case
 * to the next. The fixture's mode matters, because two against two turns the same rows into other
 * places than four single players do. ParseGameOver reports an unreadable text through the
 * result's skipped and reason instead of throwing.
 */
namespace Brelta.Client.Tests.Game;

/// <summary>The person at this device has the id "me" and plays blue, with seat2; seat1 and seat3 are red.</summary>
public sealed class GameOverMessageTests
{
    /// <summary>
    /// Takes the place of the word REWARDS in the case texts. The case whose JSON sits inside a
    /// text spells the figures out with escaped quotes, because the bare quotes of this constant
    /// would end that text too early.
    /// </summary>
    const string Rewards = """{"coins":20,"cups":3,"xp":50}""";

    /// <summary>
    /// Ids are compared without regard to case or outer spaces, so "ME " is the own row, and a rank
    /// may be the text "3". A row that stands alone in the list counts as the own one even under
    /// the id "somebody". A null or unreadable field gives way to its other name: "coins":"many" is
    /// passed over for "coin":20, and "rewards":null for "reward".
    /// </summary>
    [Theory]
    // The own row stands alone, in an envelope, or as a text with JSON in it.
    [InlineData("""{"user_id":"me","rank":2,"rewards":REWARDS}""", 2)]
    [InlineData("""{"result":"{\"user_id\":\"me\",\"rank\":2,\"rewards\":{\"coins\":20,\"cups\":3,\"xp\":50}}"}""", 2)]
    [InlineData("""{"gameOver":{"result":{"row":{"userId":"me","rank":2,"reward":REWARDS}}}}""", 2)]
    [InlineData("""{"result":{"success":true,"rank":2,"rewards":REWARDS}}""", 2)]
    // Or among the rows of all players.
    [InlineData("""{"results":[{"user_id":"seat1","rank":1},{"user_id":"ME ","rank":"3","rewards":REWARDS}]}""", 3)]
    [InlineData("""{"payload":{"players":[17,{"userId":"me","rank":4,"coins":20,"cup":3,"exp":50}]}}""", 4)]
    [InlineData("""{"data":{"results":[{"user_id":"somebody","rank":2,"rewards":REWARDS}]}}""", 2)]
    // Rewards under their older names, and with values that can't be read.
    [InlineData("""{"user_id":"me","rank":1,"rewards":{"coin_reward":"20","cups":null,"cup":3,"xpReward":50}}""", 1)]
    [InlineData("""{"user_id":"me","rank":1,"rewards":{"coins":20,"cups":3,"xp":50,"building_remaining_drava":"none","levelUps":[{}]}}""", 1)]
    [InlineData("""{"user_id":"me","rank":1,"rewards":{"coins":"many","coin":20,"cups":3,"experience":50}}""", 1)]
    [InlineData("""{"results":[{"user_id":"seat1","rank":1},{"user_id":null,"userId":"me","rank":2,"rewards":null,"reward":REWARDS}]}""", 2)]
    // Only the plain records understand these.
    [InlineData("""{"results":{},"players":[{"user_id":"seat1","rank":1},{"user_id":"me","rank":2,"rewards":REWARDS}]}""", 2)]
    [InlineData("""{"results":null,"players":[{"user_id":"me","rank":2,"rewards":REWARDS}]}""", 2)]
    [InlineData("""{"rewards":REWARDS,"rank":2}""", 2)]
    public void TheOwnPlaceAndRewardsAreFoundInEveryShape(string text, int rank)
    {
        using var match = new MatchFixture(GameMode.Online4Player);
        var result = match.Manager.ParseGameOver(text.Replace("REWARDS", Rewards));
        // The reason serves as the message of the assertion, so a failing case shows why the
        // parser skipped the text.
        Assert.False(result.skipped, result.reason);
        Assert.Equal(rank, result.rank);
        Assert.Equal(20, result.rewards!.coins);
        Assert.Equal(3, result.rewards.cups);
        Assert.Equal(50, result.rewards.xp);
    }

    /// <summary>
    /// No user id is needed when rank and rewards stand at the top. The 7 among the levelUpRewards
    /// is no object and is dropped without harm to its neighbour; Single would throw if it were
    /// kept as a second entry, or if both were lost.
    /// </summary>
    [Fact]
    public void AResultThatStandsAloneMayBringWhatTheNewLevelsGive()
    {
        using var match = new MatchFixture(GameMode.Online4Player);
        var rewards = match.Manager.ParseGameOver("""{"rank":1,"rewards":{"levelUps":[4],"levelUpRewards":[{"gemCount":5},7]}}""").rewards!;
        Assert.Equal(4, rewards.levelUps.Single());
        Assert.Equal(5, rewards.levelUpRewards.Single().gemCount);
    }

    /// <summary>
    /// "1" and "TRUE" count as true, so case doesn't matter, while "0" and "yes" count as false.
    /// The same reading holds for a lone row, for one in results and for one in players.
    /// </summary>
    [Theory]
    [InlineData("""{"user_id":"me","rank":1,"success":"1","already_granted":"1"}""", true, true)]
    [InlineData("""{"results":[{"user_id":"me","rank":1,"success":"0","already_granted":"TRUE"}]}""", false, true)]
    [InlineData("""{"results":null,"players":[{"user_id":"me","rank":1,"success":"1","already_granted":"yes"}]}""", true, false)]
    public void AFlagMayBeWrittenAsAText(string text, bool success, bool alreadyGranted)
    {
        using var match = new MatchFixture(GameMode.Online4Player);
        var result = match.Manager.ParseGameOver(text);
        Assert.Equal(success, result.success);
        Assert.Equal(alreadyGranted, result.already_granted);
    }

    /// <summary>
    /// Two foreign rows are not guessed at, unlike a single one: without "me" among them the result
    /// is skipped. A null reason in a case means that some text must be there, but its wording is
    /// left open.
    /// </summary>
    [Theory]
    [InlineData("", "empty")]
    [InlineData("""{"results":[{"user_id":"seat1"},{"user_id":"seat2"}]}""", "game_over_row_not_found_for_user")]
    [InlineData("""{"hello":"world"}""", "Unrecognized game over payload")]
    [InlineData("not at all", null)]
    [InlineData("[1,2]", null)]
    public void WhatCannotBeReadSaysSo(string text, string? reason)
    {
        using var match = new MatchFixture(GameMode.Online4Player);
        var result = match.Manager.ParseGameOver(text);
        Assert.True(result is { success: false, skipped: true, reason.Length: > 0 });
        // Where the case names no reason, the result's own is compared with itself, and only the
        // length check above counts.
        Assert.Equal(reason ?? result.reason, result.reason);
    }

    /// <summary>
    /// A known winning side outweighs the rank: with side 2 winning, rank 4 on teamSide 2 becomes
    /// 1. A row without a side goes by side 1, so it is first when side 1 wins, and second when
    /// side 2 wins in spite of its rank 1. With -1 or no winner the rank decides, and 4 becomes 2.
    /// </summary>
    [Theory]
    [InlineData("""{"winner_side_index":2,"results":[{"user_id":"me","rank":4,"teamSide":2}]}""", 1)]
    [InlineData("""{"winnerSideIndex":1,"results":[{"user_id":"me","rank":3}]}""", 1)]
    [InlineData("""{"winner_side_index":2,"results":[{"user_id":"me","rank":1,"already_granted":"TRUE"}]}""", 2)]
    [InlineData("""{"winner_side_index":-1,"results":[{"user_id":"me","rank":1}]}""", 1)]
    [InlineData("""{"results":[{"user_id":"me","rank":4}]}""", 2)]
    public void TwoAgainstTwoThereIsOnlyFirstAndSecond(string text, int rank)
    {
        using var match = new MatchFixture(GameMode.Online2Vs2);
        var result = match.Manager.ParseGameOver(text);
        Assert.Equal(rank, result.rank);
        // Holds in this mode even for the row that says "TRUE", which the four-player mode reads
        // as true.
        Assert.False(result.already_granted);
    }

    /// <summary>
    /// Ranked rows come first, and seats that the rows leave out follow in the order of the
    /// bankruptcies: after seat3 and seat1 come "me", still in the game, and then seat2. An unknown
    /// id such as "nobody" takes no place. Unreadable side fields don't spoil a row's rank, and an
    /// empty results list lets players speak.
    /// </summary>
    [Theory]
    [InlineData("""{"results":[{"user_id":"seat2"},{"user_id":"seat3","rank":2},{"user_id":"me","rank":0}]}""", "me seat3 seat2 seat1")]
    [InlineData("""{"players":[{"userId":"seat3","rank":1,"levelUps":{}},{"userId":"seat1","rank":2},{"userId":"nobody","rank":3}]}""", "seat3 seat1 me seat2")]
    [InlineData("""{"success":"1","results":[{"user_id":"seat3","rank":"1","success":"true"},{"user_id":"seat1","rank":2,"already_granted":"1","level":null}]}""", "seat3 seat1 me seat2")]
    [InlineData("""{"success":{},"players":[17,{"userId":"seat3","rank":1,"coins":"many","rewards":{"xp":{},"levelUps":["x"]}},{"userId":"seat1","rank":2,"teamSide":[]}]}""", "seat3 seat1 me seat2")]
    [InlineData("""{"results":[],"players":[{"userId":"seat3","rank":1},{"userId":"seat1","rank":2}]}""", "seat3 seat1 me seat2")]
    [InlineData("""{"players":[]}""", "me seat1 seat3 seat2")]
    [InlineData(null, "me seat1 seat3 seat2")]
    public void TheStandingsFollowTheServerAndElseTheBankruptcies(string? text, string order)
    {
        using var match = new MatchFixture(GameMode.Online4Player);
        // Seat 2 drops out first and therefore ends last, then 3, then 1, while "me" stays in.
        // Without usable rows this alone gives "me seat1 seat3 seat2".
        foreach (var seat in new[] { 2, 3, 1 })
            match.Manager.RegisterBroke(match[seat]);
        Assert.Equal(order, string.Join(' ', match.Manager.GetPlayersRankedForGameOverPanel(text).Select(seat => seat.GetThisPlayerUserId)));
    }

    /// <summary>
    /// The inner object may be a text with spaces around it, and a null payload is passed over for
    /// data. What is taken out is written anew, so the space after the colon is gone. An array is
    /// not taken for an envelope's content, and broken JSON comes back unchanged instead of
    /// throwing.
    /// </summary>
    [Theory]
    [InlineData("""{"op":1,"message":"  {\"success\":true}"}""", """{"success":true}""")]
    [InlineData("""{"payload":null,"data":{"error": "x"}}""", """{"error":"x"}""")]
    [InlineData("""{"data":[1]}""", """{"data":[1]}""")]
    [InlineData("{broken", "{broken")]
    public void ABankruptcyResultIsTakenOutOfItsEnvelope(string text, string inside) => Assert.Equal(inside, GameManager.UnwrapMatchBrokeEnvelopeJson(text));
}

/*
 * Tries what the three side games have in common, with two players in one world. The constructor
 * moves time on and lets sara join all three, while omid joins none and serves as the
 * counterexample. The tests then follow prizes from a match to the popups and home badges, and
 * open screens through SideGame.OpenByState while days pass or answers are late. World.Play moves
 * the whole world on, so what a test expects depends on how long it plays between presses.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.SideGames;

/// <summary>On a Wednesday, when Challenges, Tourism and Building run together.</summary>
public sealed class AllGamesTests : IDisposable
{
    readonly World world = new();
    readonly Device sara, omid;

    public AllGamesTests()
    {
        world.Jump(TimeSpan.FromDays(4));
        var people = OnlineMatch.People(world, 2);
        sara = people[0];
        omid = people[1];
        sara.Wait(async () => await Data.EnterChallengesMinigame((await SideGame.Challenges.FetchRow())!.GetId()!));
        sara.Wait(async () => await Data.EnterIranTourismMinigame((await SideGame.Tourism.FetchRow())!.GetId()!));
        sara.Wait(async () => await Data.EnterBuildingMinigame((await SideGame.Building.FetchRow())!.GetId()!));
        // Reloads the active games after joining, since tests read the client's rows straight
        // away.
        sara.Wait(() => Data.RefreshAllActiveMinigamesAsync());
    }

    AllData Data => sara.Get<AllData>();

    public void Dispose()
    {
        // The errors are copied before the world goes and checked after it, so the world is
        // disposed of even when the check fails.
        string[] errors = [.. sara.Errors, .. omid.Errors];
        world.Dispose();
        Assert.Empty(errors);
    }

    [Fact]
    public void OneMatchFeedsAllThreeAndOnlyForWhoHasJoined()
    {
        world.Change(sara.UserId, me => (me.Own<ChallengesProgress>().mission, me.Own<ChallengesProgress>().count) = ("buy_city", 3));
        var match = new OnlineMatch(GameMode.Online4Player, sara, omid);
        match.PlayToTheEnd();
        match.GoHome();

        var me = sara.Account;
        var dice = me.Own<ChallengesProgress>().dice;
        var tessik = me.Own<BuildingProgress>().tessik;
        var tickets = me.Own<TourismProgress>().waiting.Count;
        // The list must match exactly: dice first, then tessiks, and no popup for the tourism
        // stamps, which are found on the home badge instead.
        Assert.Equal([LocalizationManager.GetFormatted("minigame.got_dice", dice), LocalizationManager.GetFormatted("minigame.got_tessiks", tessik)], GrantsOf(sara));
        Assert.Equal(dice, Data.GetChallengesDiceInventoryForHomeBadge());
        Assert.Equal(tessik, Data.GetBuildingTessikInventoryForHomeBadge().Inventory);
        Assert.Equal(tickets, Data.GetIranTourismPendingStampsForHomeBadge());
        // Guards the comparison above, which would also hold if both sides were zero.
        Assert.NotEqual(0, tickets);
        // omid played the same match but never joined, so it brings neither popups nor stamps.
        Assert.Empty(GrantsOf(omid));
        Assert.Equal(0, omid.Get<AllData>().GetIranTourismPendingStampsForHomeBadge());
    }

    [Fact]
    public void FeedbackThatComesTwiceCountsOncePerMatch()
    {
        var report = new ChallengesQuestReportResponse { challenge_id = Data.ChallengesMinigameRowsForUi[0].challenge_id, mission_completed = true, dice_granted_for_mission = 3 };
        for (var match = 0; match < 2; match++)
        {
            // Starts a new match, which forgets the ids already seen. Without this the second
            // match would be taken for a copy, as it uses the same id.
            Data.ResetMinigameMatchFeedbackIdempotency();
            for (var copy = 0; copy < 2; copy++)
                Data.ApplyMinigameMatchFeedback(new() { feedback_id = "1", challenge = report }, allowUi: false);
            // Two copies of 3 dice count as 3, not 6. Consuming also empties the store, so the
            // second match again gives 3 and not the sum of both.
            Assert.Equal(3, Data.ConsumePendingReturnMinigameGrants().Dice);
        }
    }

    [Theory]
    [InlineData("challenge")]
    [InlineData("irantourism")]
    [InlineData("building")]
    public void AScreenThatStaysOpenIntoTheNextRoundStillLeadsHomeAndToJoining(string word)
    {
        var game = new[] { SideGame.Challenges, SideGame.Tourism, SideGame.Building }.Single(game => game.Word == word);
        sara.Wait(game.OpenByState);
        world.Play(2);
        // Days pass one at a time with two seconds of play after each, so the open screen lives
        // through every change of the event's state instead of one long leap.
        for (var day = 0; day < 7; day++)
        {
            world.Jump(TimeSpan.FromDays(1));
            world.Play(2);
        }

        sara.Press(sara.Find<SideGamePanel>()!.closeButton!);
        world.PlayUntil(() => sara.Find<HomePanel>() is not null, atMost: 10);
        // The row fetched now must belong to a round that can be joined, not to the finished one
        // that the screen was opened for.
        Assert.Equal(EventState.Open, sara.Wait(() => game.FetchRow())!.StateAt(PuzzlePopupUtils.UnixNow));
    }

    [Theory]
    [InlineData("challenge")]
    [InlineData("irantourism")]
    [InlineData("building")]
    public void TheBackKeyLeavesAScreenThatStillAsksForItsRow(string word)
    {
        sara.Line.Delay = 1;
        sara.Wait(new[] { SideGame.Challenges, SideGame.Tourism, SideGame.Building }.Single(game => game.Word == word).OpenByState);
        // Stops at 0.3 of the 1 second that an answer takes, so the key is pressed while the row
        // is still on its way.
        world.Play(0.3);
        var screen = sara.Find<SideGamePanel>()!;
        sara.Press(Key.Back);
        Assert.True(screen.IsDestroyed);
    }

    [Theory]
    [InlineData("challenge")]
    [InlineData("building")]
    public void WhatIsDoneWhileAScreenStillAsksForItsRowStays(string word)
    {
        var game = word == "building" ? SideGame.Building : SideGame.Challenges;
        world.Change(sara.UserId, me => (me.Own<ChallengesProgress>().dice, me.Own<BuildingProgress>().tessik) = (2, 1000));
        sara.Line.Delay = 1;
        sara.Wait(game.OpenByState);
        world.Play(0.5);
        // Only one of the two screens is open: without the building popup the search gives null
        // and the press goes to the dice. It comes before the delayed row arrives, and that row
        // must not overwrite its result.
        sara.Press(sara.Find<BuildingGamePopup>()?.floorOptionViews[0] ?? (Node)sara.Find<ChallengesDice>()!);
        world.Play(8);
        var shown = Texts();
        sara.Press(sara.Find<SideGamePanel>()!.closeButton!);
        world.Play(2);
        // Opening the screen again fetches the state afresh. If the late row had undone anything
        // on the first screen, its texts would differ from these.
        sara.Wait(game.OpenByState);
        world.Play(3);
        Assert.Equal(Texts(), shown);

        // Lines with a colon are left out because running clocks would change between the two
        // readings.
        string[] Texts() => [.. sara.Find<SideGamePanel>()!.FindAll<TextPrefab>().Where(line => line.ActiveInTree && !line.GetText().Contains(':')).Select(line => line.GetText())];
    }

    /// <summary>The texts of the event prizes that pop up, which it closes one after the other.</summary>
    List<string> GrantsOf(Device game)
    {
        List<string> messages = [];
        for (var look = 0; look < 6; look++)
        {
            // Each look gives the next popup two seconds to appear. An empty look doesn't end the
            // search, as a prize may come late.
            world.Play(2);
            if (game.Find<MinigameGrantPopup>() is not { } grant)
                continue;
            messages.Add(grant.messageText.GetText());
            grant.ClosePopup();
        }

        return messages;
    }
}

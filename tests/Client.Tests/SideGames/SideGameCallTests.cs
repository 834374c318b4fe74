/*
 * Tests the calls for the side games one level below the screens, against a scripted server that
 * replays given answers and records each request. The first tests check what the handler sends and
 * how it reads refusals, silence and titles spelled in two ways. The later ones refresh a data
 * store and count the requests, which shows when it trusts the bundled answer, fetches lists
 * separately or tries again.
 */
namespace Brelta.Client.Tests.SideGames;

public sealed class SideGameCallTests : CallFixture
{
    const string Bundle = "minigames_get_player_active_state";

    /// <summary>
    /// The key is sent as given, blank and case included, while 40 is still read from it. p101 lies
    /// outside the percentages, so no number goes out; slot -1 leaves out the index, and an empty
    /// key leaves out everything.
    /// </summary>
    [Theory]
    [InlineData(" P40", 0, ",'safepointKey':' P40','safepoint':' P40','safepointPct':40,'pct':40,'milestoneIndex':0,'milestone_index':0")]
    [InlineData("p101", -1, ",'safepointKey':'p101','safepoint':'p101'")]
    [InlineData("", -1, "")]
    public void AMilestoneIsNamedOnlyAsFarAsItIsKnown(string key, int slot, string rest)
    {
        Finish(Handler.ClaimIranTourismSafepointRewards("t", key, slot));
        Finish(Handler.ClaimPuzzleSafepointRewards("p", key));
        Assert.EndsWith($" {{'iranTourismMinigameId':'t','irantourism_id':'t'{rest}}}", Server.Sent[0]);
        Assert.EndsWith(key == "" ? " {'puzzleMinigameId':'p'}" : $" {{'puzzleMinigameId':'p','safepointKey':'{key}'}}", Server.Sent[1]);
    }

    [Fact]
    public void ARefusalKeepsItsReasonAndOnlySilenceIsLogged()
    {
        // The first answer is a refusal with its reason, the second is none at all. Only the
        // latter gets the general error and a warning, which Single verifies.
        Server.Answer("building_enter_building_minigame", "{'success':false,'error':'poor','needCoin':50}", null);
        Assert.True(Finish(Handler.EnterBuildingMinigame("b")) is { Success: false, Data: { error: "poor", needCoin: 50 } });
        Assert.True(Finish(Handler.EnterBuildingMinigame("b")) is { Success: false, Data.error: "enter_failed" });
        Assert.StartsWith("[Building] EnterBuildingMinigame failed: ", Assert.Single(Warnings));
    }

    [Fact]
    public void ABlankTitleNeverReplacesOneWithWords()
    {
        // Both spellings feed one title. The empty titleFa must not overwrite A, and the blank
        // title_en must not overwrite B, which is also trimmed.
        Server.Answer("get_active_player_minigame_snapshot",
            "{'success':true,'puzzle':{'title_fa':'A','titleFa':''},'iranTourism':{'titleEn':' B ','title_en':' '}}");
        Assert.True(Finish(Handler.GetActivePlayerMinigameSnapshot("u")).Data is { puzzle.title_fa: "A", irantourism.title_en: "B" });
    }

    /// <summary>
    /// A complete bundle takes one call, and one absent list adds a second. The third bundle lacks
    /// two lists and is set aside altogether: four separate calls follow, and its challenge row
    /// does not count. An object in place of a list counts as empty.
    /// </summary>
    [Theory]
    [InlineData("{'success':true,'puzzle_minigames':[{}],'challenge_minigames':{},'building_minigames':[],'irantourism_minigames':[{}]}", 1)]
    [InlineData("{'success':true,'puzzle_minigames':[{}],'challenge_minigames':{},'building_minigames':[]}", 2)]
    [InlineData("{'success':true,'puzzle_minigames':[],'challenge_minigames':[{}]}", 5)]
    [InlineData(null, 5)]
    public void WhatTheBundleLacksIsFetchedByItself(string? bundle, int calls)
    {
        var data = NewStore();
        Server.Answer(Bundle, bundle);
        Server.Answer("puzzle_get_active_puzzle_minigames", "{'success':true,'puzzle_minigames':[{}]}");
        Server.Answer("building_get_active_building_minigames", "{'success':true,'building_minigames':[{'has_entered':true,'show_days_timestamp':5}]}");
        Server.Answer("irantourism_get_active_minigames", "{'success':true,'irantourism_minigames':[{}]}");
        Assert.True(data.RefreshAllActiveMinigamesAsync().IsCompletedSuccessfully);
        // Without force the second refresh sends nothing, so the count below belongs to the first
        // one alone.
        Assert.True(data.RefreshAllActiveMinigamesAsync(forceFetch: false).IsCompletedSuccessfully);
        Assert.Equal(calls, Server.Sent.Count);
        Assert.True(data is { HaveActivePuzzle: true, HaveActiveChallenge: false, HaveActiveBuilding: false, HaveActiveIranTourism: true });
    }

    [Fact]
    public void ARefreshThatBringsNothingIsTriedOnceMore()
    {
        var refresh = NewStore().RefreshAllActiveMinigamesAsync();
        Game.Play(0.3);
        // One bundle call and four single ones make 5. As none is answered, the whole round is
        // repeated once, which makes 10, and the task still completes.
        Assert.Equal(5, Server.Sent.Count);
        Game.Play(5);
        Assert.Equal(10, Server.Sent.Count);
        Assert.True(refresh.IsCompletedSuccessfully);
    }

    [Fact]
    public void TheTournamentsRowsBecomePlayersAndAFailedFetchTakesItOffTheHomeScreen()
    {
        var data = NewStore();
        Server.Answer("get_tournament_for_client",
            "{'success':true,'has_any_tournament':true,'leaderboard':{'top_players':[{'userId':'u','display_name':'Sara','metadata':{'playerName':'old','level':2}}]}}",
            "{'error':'closed'}");
        // The row's own id and display name win over the metadata, and the threshold of 17 is
        // filled in for level 2.
        Assert.True(Finish(data.GetTournamentForClient()).leaderboard!.top_players![0].metadata is { UserId: "u", playerName: "Sara", levelUpThreshold: 17 });
        Assert.True(data.ShouldShowTournamentOnHome());
        Assert.Equal("closed", Finish(data.GetTournamentForClient()).error);
        Assert.False(data.ShouldShowTournamentOnHome());
        // The failure hides the tournament at home, yet the store still reports it as active.
        Assert.True(data.haveActiveTournoment());
    }
}

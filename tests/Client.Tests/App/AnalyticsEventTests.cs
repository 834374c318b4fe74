/*
 * Checks the exact lines that analytics calls leave in a journal, and the two helpers that prepare
 * names and attributes for them. A table pairs each call with the lines it must write, and one
 * test runs the rows from top to bottom, giving each row its own journal and manager. The rows
 * still share one host and one tutorial state, so what an earlier row leaves behind can silence a
 * later one. The helper tests need no host, since they only compare a given value with its result.
 */
namespace Brelta.Client.Tests.App;

/// <summary>The operator's reports are built on these names: a changed one falls out of them without a word.</summary>
public sealed class AnalyticsEventTests
{
    const GameMode Online = GameMode.Online4Player;

    /// <summary>
    /// Row order matters: a second LogTutorialComplete and a second LogCoinOut for "entry" expect
    /// no lines although their manager is new, so what was already told outlives the manager.
    /// Moving such a row above its twin breaks both. An empty array means that the call must stay
    /// silent, as with an empty cosmetic currency or a safepoint of 0. Amounts depend on the kind
    /// of item: a gem with content 5 counts as 5, while a pawn with content 3 is one piece named
    /// pawn_3.
    /// </summary>
    static readonly (Action<AnalyticsManager> Log, string[] Sent)[] events =
    [
        (a => a.LogGameStart(Online), ["game_start:Online4Player", "GAME_START game_type=Online4Player"]),
        (a => a.LogTutorialStart(), ["tutorial_start", "TUTORIAL_START"]),
        (a => a.LogTutorialStep("TossDice", 2), ["tutorial_step:2:TossDice", "TUTORIAL_STEP step_name=TossDice step_index=2"]),
        (a => a.LogTutorialComplete(), ["tutorial_complete", "TUTORIAL_COMPLETE"]),
        (a => a.LogTutorialComplete(), []),
        (a => a.LogMatchmakingStart(Online), ["matchmaking:start:Online4Player", "MATCHMAKING_START game_type=Online4Player"]),
        (a => a.Log2VS2MatchmakingStart(), ["matchmaking:start:Online2Vs2", "MATCHMAKING_START game_type=Online2Vs2"]),
        (a => a.LogPartyMatchmakingStart(Online), ["partymatchmaking:start:Online4Player", "PARTY_MATCH_START game_type=Online4Player"]),
        (a => a.LogMatchFound(), ["matchmaking:success", "MATCH_FOUND"]),
        (a => a.LogMatchFound(Online), ["matchmaking:success:Online4Player", "MATCH_FOUND game_type=Online4Player"]),
        (a => a.LogMatchMakingDuration(12), ["matchmaking:12"]),
        (a => a.LogMatchMakingDuration(12, Online), ["matchmaking:12:Online4Player"]),
        (a => a.LogMatchPlayerCount(4, true), ["matchplayercount:4:True"]),
        (a => a.LogMatchPlayerCount(4, false, GameMode.None), ["matchplayercount:4:False:unknown"]),
        (a => a.LogMatchmakingCancel("back", 9, Online), ["matchmaking:cancel:back:9:Online4Player", "MATCH_CANCEL reason=back game_type=Online4Player"]),
        (a => a.LogGetDailyReward(4), ["get_daily_reward:4"]),
        (a => a.LogGetFriendInviteReward(3), ["get_friend_reward:3"]),
        (a => a.LogGetProgressPathReward(7), ["get_progressPath_reward:7"]),
        (a => a.LogGetBackToGameReward(), ["get_backToGame_reward"]),
        (a => a.LogReceiveCosmetic("avatar", 5, "luckyWheel"), ["+ avatar 1 luckyWheel/avatar_5", "COSMETIC_BUY currency=avatar amount=1 type=luckyWheel source=avatar_5"]),
        (a => a.LogReceiveCosmetic("", 5, "luckyWheel"), []),
        (a => a.LogStoreFunnel("open"), ["store_funnel:open"]),
        (a => a.LogCoinOut("entry", 8), ["coin_out:entry:8"]),
        (a => a.LogCoinOut("entry", 9), []),
        (a => a.LogCoinOutClosedWithoutPurchase("entry"), ["coin_out_closed_no_purchase:entry"]),
        (a => a.LogOnboardingStep(4, "privacy_open", true), ["onboarding:4:privacy_open:first_session"]),
        (a => a.LogOnboardingStepForSession(6, "online_play_click"), ["onboarding:6:online_play_click:first_session"]),
        (a => a.LogOnboardingDropoff("version_forced", false), ["onboarding:dropoff:version_forced:returning"]),
        (a => a.LogDirectChat(), ["DirectChat", "DIRECT_CHAT"]),
        (a => a.LogJoinClan(), ["JoinClan", "JOIN_CLAN"]),
        (a => a.LogClanDonationRequest(DonationAssetType.Reroll), ["clan_donation:request:reroll"]),
        (a => a.LogClanDonationCancel(DonationAssetType.Reroll), ["clan_donation:cancel:reroll"]),
        (a => a.LogClanDonationDonate(DonationAssetType.Reroll, "ticket", 0), ["clan_donation:donate:reroll:ticket", "- reroll 1 feature/ClanDonation_reroll", "FEATURE_BUY currency=reroll amount=1 type=feature source=ClanDonation_reroll"]),
        (a => a.LogSendRequest("clanInvite"), ["request:send:clanInvite", "SEND_REQUEST type=clanInvite"]),
        (a => a.LogAcceptRequest("clanInvite"), ["request:accept:clanInvite", "ACCEPT_REQUEST type=clanInvite"]),
        (a => a.LogRejectRequest("friendInvite"), ["request:rejectfriendInvite", "REJECT_REQUEST type=friendInvite"]),
        (a => a.LogClickOnAds("Tapsell"), ["ads:clickTapsell", "AD_CLICK network=Tapsell"]),
        (a => a.LogCompleteAds("Adivery"), ["ads:completeAdivery", "AD_COMPLETE network=Adivery"]),
        (a => a.LogPuzzlePieceReceived("ads", 2), ["puzzle_piece_received:ads = 2"]),
        (a => a.LogIranTourismTicketReceived("ads", 3), ["irantourism_ticket_received:ads = 3"]),
        (a => a.LogMinigameJoin("puzzle"), ["minigame_progress:puzzle:join"]),
        (a => a.LogMinigameProgress("puzzle", "reveal_piece", 5), ["minigame_progress:puzzle:reveal_piece = 5"]),
        (a => a.LogMinigameSafepointClaim("puzzle", 25), ["minigame_progress:puzzle:safepoint_claim:25"]),
        (a => a.LogMinigameSafepointClaim("puzzle", 0), []),
        (a => a.LogMinigameComplete("puzzle", 40), ["minigame_progress:puzzle:complete = 40"]),
        (a => a.LogMinigameJoinSpend("puzzle", 0, 5), ["- gem 5 feature/puzzle_join", "FEATURE_BUY currency=gem amount=5 type=feature source=puzzle_join"]),
        (a => a.LogMinigameSafepointRewards([new() { item = RewardItem.Gem, content = 5 }, new() { item = RewardItem.Pawn, content = 3 }], "puzzle"),
            ["+ gem 5 reward/puzzle", "REWARD currency=gem amount=5 type=reward source=puzzle", "+ pawn 1 puzzle/pawn_3", "COSMETIC_BUY currency=pawn amount=1 type=puzzle source=pawn_3"]),
    ];

    /// <summary>
    /// Runs the whole table in one test because some rows depend on earlier ones. The first row
    /// that differs ends the run, so later rows go unchecked until it passes.
    /// </summary>
    [Fact]
    public void EveryEventKeepsItsName()
    {
        // One host serves all rows. A new one for each row would lose the memory that the repeated
        // rows are about.
        using var host = new HeadlessHost(seed: 1);
        // Registered before the loop, so that the tutorial rows find the same state in every
        // manager.
        ServiceLocator.Register(new TutorialState());
        foreach (var (log, sent) in events)
        {
            // A fresh journal limits the comparison to the lines of this row.
            var journal = new AnalyticsJournal();
            log(new AnalyticsManager(journal));
            // Compares the full list in order, so an extra, missing or swapped line fails as
            // surely as a changed name.
            Assert.Equal(sent, journal.Lines);
        }
    }

    /// <summary>
    /// Persian letters are replaced one by one and a space becomes an underscore. In the first case
    /// ش gives "sh", while ژ gives an underscore of its own, hence the two in a row in "shyr__yan".
    /// Latin letters, digits, brackets and the exclamation mark stay as they are.
    /// </summary>
    [Theory]
    [InlineData("شیر ژیان", "shyr__yan")]
    [InlineData("Board 2 (new)!", "Board_2_(new)!")]
    public void NamesBecomeLatin(string name, string latin) => Assert.Equal(latin, NameTranslaterForAnalytics.TransliterateToLatin(name));

    /// <summary>
    /// Nested dictionaries are lifted to the top level with dotted keys, and lists become one text
    /// joined by commas.
    /// </summary>
    [Fact]
    public void AttributesBecomeFlat()
    {
        var given = new Dictionary<string, object?> { ["count"] = 2, ["none"] = null, ["seat"] = new Dictionary<string, object?> { ["side"] = 1, ["name"] = null }, ["ids"] = new[] { "a", null, "b" } };
        // Only what is unpacked turns into text: count stays the number 2, but side becomes "1". A
        // null stays null under its key, even a nested one, whereas inside a list it leaves an
        // empty place, so "a", null, "b" reads "a,,b".
        var flat = new Dictionary<string, object?> { ["count"] = 2, ["none"] = null, ["seat.side"] = "1", ["seat.name"] = null, ["ids"] = "a,,b" };
        Assert.Equal(flat, AnalyticsHelpers.SanitizeAttributes(given));
    }
}

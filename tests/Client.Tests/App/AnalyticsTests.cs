/*
 * Follows analytics through situations that take several calls: a match from start to end, a
 * device over some days, gains and spending, and a build under development. Each test calls the
 * manager made in the constructor, moves the host's clock where time counts, and compares the
 * journal that the manager writes to. The test framework makes a new instance for every test, so
 * each begins with its own host and an empty journal.
 */
namespace Brelta.Client.Tests.App;

public sealed class AnalyticsTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);
    readonly AnalyticsJournal journal = new();
    readonly AnalyticsManager analytics;

    /// <summary>
    /// Made here because a field initializer can't use another instance field, and because the host
    /// then exists already.
    /// </summary>
    public AnalyticsTests() => analytics = new AnalyticsManager(journal);

    public void Dispose() => host.Dispose();

    [Fact]
    public void AMatchIsReportedWithItsLengthAndOnlyAfterItsStart()
    {
        // Without a start there is no length to report, so an end alone writes nothing.
        analytics.LogGameEnd(GameMode.OfflineBot);
        Assert.Empty(journal.Lines);

        analytics.LogGameStart(GameMode.OfflineBot);
        // 744 seconds are 12.4 minutes. One line keeps the fraction, the other reports 12.
        host.Play(744);
        // The end is given no mode, yet its lines say OfflineBot: the mode is the one remembered
        // from the start.
        analytics.LogGameEnd(GameMode.None);
        Assert.Equal(
            ["game_start:OfflineBot", "GAME_START game_type=OfflineBot", "game_end:OfflineBot = 12.4", "GAME_END duration_minutes=12 game_type=OfflineBot"],
            journal.Lines);
    }

    [Fact]
    public void ADeviceRemembersItsFirstDayAndWhatItHasToldOnce()
    {
        analytics.LogSessionStart();
        analytics.LogRetentionMilestone("first_game_start");
        // Moves the clock three days on, so the next session counts as day_3 and loses the
        // first_session mark. The milestone already told stays silent, while the new one carries
        // the new day.
        host.Clock.StartedAt += TimeSpan.FromDays(3);
        analytics.LogSessionStart();
        analytics.LogRetentionMilestone("first_game_start");
        analytics.LogRetentionMilestone("first_game_end");
        Assert.Equal(
            [
                "onboarding:1:app_open:first_install:first_session", "retention:day_0:session_start", "retention:milestone:first_game_start:day_0",
                "onboarding:1:app_open:day_3", "retention:day_3:session_start", "retention:milestone:first_game_end:day_3",
            ],
            journal.Lines);
    }

    [Fact]
    public void WhatIsGainedAndSpentNamesItsSource()
    {
        analytics.LogReward("coin", 50, "dailyReward");
        // The two lines name the item differently: the resource line takes "Lion", the other keeps
        // the Persian name.
        analytics.LogSpendForCosmetic("gem", 20, "شیر", "Lion");
        // An amount of 0 is counted as 1.
        analytics.LogClanDonationCollect(DonationAssetType.Redraw, 0);
        // The currency is trimmed and put in lower case, and a price of 5 is booked as 5 gems, not
        // as one escape.
        analytics.LogClanDonationDonate(DonationAssetType.Escape, " Gem ", 5);
        Assert.Equal(
            [
                "+ coin 50 reward/dailyReward", "REWARD currency=coin amount=50 type=reward source=dailyReward",
                "- gem 20 cosmetic/Lion", "COSMETIC_BUY currency=gem amount=20 type=cosmetic source=شیر",
                "clan_donation:collect:redraw = 1", "+ redraw 1 reward/ClanDonation", "REWARD currency=redraw amount=1 type=reward source=ClanDonation",
                "clan_donation:donate:escape:gem", "- gem 5 feature/ClanDonation_escape", "FEATURE_BUY currency=gem amount=5 type=feature source=ClanDonation_escape",
            ],
            journal.Lines);
    }

    [Fact]
    public void AGameUnderDevelopmentReportsClaimedRewardsOnly()
    {
        var quiet = new AnalyticsManager(journal) { RELEASEMODE = false };
        quiet.LogReward("coin", 50, "dailyReward");
        quiet.LogGameStart(GameMode.OfflineBot);
        quiet.LogRejectRequest("friendInvite");
        quiet.LogGetDailyReward(4);
        Assert.Equal(["get_daily_reward:4"], journal.Lines);
        // Shows that the silence came from RELEASEMODE: the same call through the ordinary manager
        // does reach this journal.
        analytics.LogRejectRequest("friendInvite");
        Assert.Contains("request:rejectfriendInvite", journal.Lines);
    }
}

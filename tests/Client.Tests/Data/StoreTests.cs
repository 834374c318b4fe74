/*
 * Checks what the data store keeps, fetches and forgets: version checks, server prices, unlock
 * hints and the reset between accounts. Replies are scripted by the fixture, and a second store
 * made in the same game plays the part of a restart, so what it still knows must have been saved
 * outside the first one.
 */
namespace Brelta.Client.Tests.Data;

public sealed class StoreTests : StoreFixture
{
    /// <summary>
    /// Both numbers are offsets from the running version. Being 2 behind with the force flag forces
    /// an update, and so does a stable version 2 ahead without the flag. Being 1 behind without
    /// either is only an offer, which onlyForced hides.
    /// </summary>
    [Theory]
    [InlineData(2, true, -9, true, true, true)]
    [InlineData(0, true, -9, false, false, false)]
    [InlineData(8, false, 2, true, true, true)]
    [InlineData(1, false, -9, true, false, false)]
    [InlineData(-1, true, -9, false, false, false)]
    public void AnUpdateIsOfferedOrForced(int newer, bool force, int stable, bool onlyForced, bool shown, bool forced)
    {
        var myket = new { version = Store.version + newer, forceUpdate = force, last_stable_version = Store.version + stable };
        // The second entry would force an update in each case if it were read, so the cases also
        // prove which entry counts.
        Server.Answer("get_game_config_blob", Wire.Write(new { myket, bazaar = new { last_stable_version = int.MaxValue } }));
        var check = Finish(Store.CheckVersion(onlyForced));
        Assert.Equal(shown, check.Show);
        Assert.Equal(forced, check.Forced);
    }

    [Fact]
    public void ThePricesOfTheServerAreFetchedOnceAndAgainAfterAFailure()
    {
        Server.Answer("get_game_config_blob", "{'gameEntry':{'Online4Player':150},'gameRewards':null}", null);
        Assert.Equal(100, Store.GetGameEntryCoinCost(GameMode.Online4Player));
        Assert.True(Finish(Store.FetchStatics()).Success && Finish(Store.FetchStatics()).Success);
        Assert.Equal(150, Store.GetGameEntryCoinCost(GameMode.Online4Player));
        Assert.Equal(150, Game.Own<GameValueConfig>().gameEntry.value);
        // The right side runs only because the forced fetch fails, and it must ask again instead
        // of using the earlier success. That makes three requests: the first fetch, the forced one
        // and this one.
        Assert.False(Finish(Store.FetchStatics(forceFetch: true)).Success || Finish(Store.FetchStatics()).Success);
        Assert.Equal(3, Server.Sent.Count);
    }

    [Fact]
    public void AnUnlockHintFiresOnceADevice()
    {
        static GameFeature[] Marked(AllData store) => [.. Enum.GetValues<GameFeature>().Where(store.IsLevelUnlockNotifPending)];
        Store.ApplyPassLevelThresholdUnlockHints(4);
        Store.ClearLevelUnlockNotif(GameFeature.Clan);
        var restarted = NewStore();
        Assert.Equal([GameFeature.FriendGame, GameFeature.OfflineGame], Marked(restarted));
        // Level 5 adds Event but must not bring back Clan, whose hint was already cleared.
        restarted.ApplyPassLevelThresholdUnlockHints(5);
        Assert.Equal([GameFeature.FriendGame, GameFeature.Event, GameFeature.OfflineGame], Marked(restarted));
    }

    [Fact]
    public void AnotherAccountFindsOnlyWhatBelongsToTheGameAndTheDevice()
    {
        Store.thisPlayer = new();
        Store.inventory = new();
        Store.statics = new();
        Store.gameInfo = new();
        Store.SetHomeNotif(HomeNotificationType.Friend, true);
        Store.SetHomeNotif(HomeNotificationType.Pass, true);
        Assert.True(Store.FriendHaveNewMessage);
        // The Pass mark was set to true above, yet reads false: unlike Friend, it does not follow
        // the stored value here.
        Assert.False(Store.GetHomeNotif(HomeNotificationType.Pass));
        Store.SetPendingChangeNameOnReturnFromGame();
        Store.ResetAllData();
        Assert.Null(Store.thisPlayer);
        Assert.Null(Store.inventory);
        Assert.Null(Store.statics);
        Assert.False(Store.FriendHaveNewMessage);
        Assert.NotNull(Store.gameInfo);
        // The pending rename outlives the reset, and reading it uses it up, so the second read is
        // false.
        Assert.True(Store.ConsumePendingChangeNameOnReturnFromGame());
        Assert.False(Store.ConsumePendingChangeNameOnReturnFromGame());
    }
}

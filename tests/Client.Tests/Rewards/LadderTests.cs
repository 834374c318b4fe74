/*
 * Plays simulated clients against a test server to check what players claim on the invite ladder
 * and the level pass, and what an invitation says. A test sets up its player with World.AtHome,
 * opens a popup through OpenFromHome, presses its buttons and compares the screen with the account
 * on the server. EmptyChest, which ends most claims here, also checks the counters and must run
 * before the screens beneath the chest are used again. A scripted failing reply stays in force
 * until Unscript, so it is removed before the claim that has to succeed.
 */
using System.Text.Json.Nodes;
using Brelta.Server;

namespace Brelta.Client.Tests.Rewards;

public sealed class LadderTests : RewardFixture
{
    [Fact]
    public void AnInvitersCodeRewardsBothAndNoOtherCodeOpensAChest()
    {
        var sara = World.AtHome();
        var ali = World.AtHome();
        var ladder = OpenFromHome<InviteRewardPopup>(ali, home => home.inviteRewardButtonHandler);
        ali.Press(ladder.myInviterButton);
        var popup = Arrived<InsertCodePopup>(ali);
        // The text mixes a Persian one, an Arabic two and a Latin three, and the field must hold
        // all of them as Latin digits.
        ali.Type("A۱٢3");
        Assert.Equal("A123", popup.inputField.Text);
        // An unknown code, the player's own code and the same in lower case must fail alike, so
        // changing the case is no way round the ban on one's own code.
        foreach (var wrong in new[] { "A123", ali.Account.Player.invite_code, ali.Account.Player.invite_code.ToLowerInvariant() })
        {
            // Cleared so that the message checked below comes from this attempt and not from the
            // one before.
            popup.errorText.SetText("");
            Enter(ali, popup, wrong);
            Assert.Equal(LocalizationManager.Get("user_id.entered_invalid"), popup.errorText.GetText());
            Assert.Null(ali.Find<RewardPopup>());
        }

        Enter(ali, popup, sara.Account.Player.invite_code);
        Assert.Equal([200, 10], EmptyChest(ali).Select(card => card.value));
        ali.Press(ladder.myInviterButton);
        AssertToast("user_id.already_entered");
        // Enter presses OK twice on a slow line, yet the inviter's count may rise by one only.
        Assert.Equal(1, sara.Account.Player.numberOfPlayersInvited);

        // StartAgain gives a new device, so the variable is replaced; the new client has to learn
        // of the friend from the server.
        sara = sara.StartAgain().PlayUntilHome();
        Assert.True(sara.Find<HomePanel>()!.BadgeOf(HomeNotificationType.InviteReward).Active);
        PressTwice(sara, OpenFromHome<InviteRewardPopup>(sara, home => home.inviteRewardButtonHandler).Find<InviteRewardItem>()!);
        // The press was doubled here too, so a single card shows that one claim was paid. Its
        // value is the id of an avatar, which the client's inventory must already hold.
        Assert.Contains(Assert.Single(EmptyChest(sara)).value, sara.Get<AllData>().inventory!.avatars);
        Assert.False(sara.Find<HomePanel>()!.BadgeOf(HomeNotificationType.InviteReward).Active);
        Assert.Empty(sara.Errors.Concat(ali.Errors));
    }

    [Fact]
    public void TheLadderGrowsBeyondItsTableGlidesToTheLatestFriendAndSurvivesAClaimThatBreaks()
    {
        var game = World.AtHome(me => me.Player.numberOfPlayersInvited = 12);
        var steps = OpenFromHome<InviteRewardPopup>(game, home => home.inviteRewardButtonHandler).FindAll<InviteRewardItem>().ToList();
        Assert.Equal(12, steps.Count);
        Assert.Equal(LocalizationManager.GetFormatted("common.coins", 10), steps[^1].Caption);

        World.Script("ClaimPlayerInviteReward", _ => "rubbish");
        // A press on a screen point, not on the node, reaches the button only if the ladder has
        // already scrolled to its twelfth step.
        game.Press(steps[^1].Find<Button>()!.ScreenRect.Center);
        game.Play(0.5);
        AssertToast("invite.couldn_t_claim_invite_reward");
        World.Unscript("ClaimPlayerInviteReward");
        // The unreadable reply must leave the step open, so the same button pays its 10 coins now.
        game.Press(steps[^1]);
        Assert.Equal([10], EmptyChest(game).Select(card => card.value));
    }

    [Fact]
    public void ThePassGlidesToTheOwnLevelShowsAnUnknownCosmeticAndTakesARefusalForOne()
    {
        // Edited before the player arrives, so the client loads a pass whose level 4 offers a
        // frame it has no entry for. The tile in rows[3] then falls back to the general title for
        // frames.
        World.Server.Content.Edit("level-pass", pass => pass["4"]!["frameId"] = 999);
        var game = World.AtHome(me => me.Player.level = 15);
        var rows = OpenFromHome<GamePassPopup>(game, home => home.gamePassButtonHandler).FindAll<PassLevelHolder>().ToList();
        // Range(2, 14) runs from 2 to 15: level 1 has nothing to claim, and levels above the
        // player's own 15 stay shut.
        Assert.Equal(Enumerable.Range(2, 14), rows.Where(row => row.getRewardsButton.Active).Select(row => row.Level));
        Assert.Contains(LocalizationManager.Get("reward.frame"), rows[3].FindAll<PassItem>().Select(tile => tile.rewardTitle.GetText()));

        // The refusal carries rewards as well, and success = false must outweigh them.
        World.Script("receive_reward_by_level", _ => new { success = false, rewards = new { coinCount = 5 } });
        game.Press(rows[14].getRewardsButton);
        game.Play(1);
        AssertToast("booster.couldn_t_claim_progress_pass");
        World.Unscript("receive_reward_by_level");
        PressTwice(game, rows[14].getRewardsButton);
        Assert.Contains(EmptyChest(game).Single(card => card.item == RewardItem.Dice).value, game.Account.Inventory.dices);
        Assert.True(game.Get<AllData>().IsLevelUnlockNotifPending(GameFeature.Clan));
        // The first call sent is the refused one. Skipping it must leave exactly one, although the
        // button was pressed twice.
        Assert.Single(game.Line.Sent("receive_reward_by_level").Skip(1));
    }

    [Fact]
    public void ThePassUnlocksEachFeatureAtTheLevelThatOpensIt()
    {
        var gates = new StaticData();
        // Turns the table from level to goods into feature to level, leaving out steps without a
        // feature. ToDictionary throws if two levels open the same feature, so a duplicate fails
        // the test as well.
        var unlocked = World.Server.Content.Read<Dictionary<int, Goods>>("level-pass").Where(step => step.Value.feature != 0).ToDictionary(step => (GameFeature)step.Value.feature, step => step.Key);
        Assert.Equal(new()
        {
            [GameFeature.OfflineGame] = gates.offlineGameMinRequiredValue,
            [GameFeature.FriendGame] = gates.friendInviteMinRequieredLevel,
            [GameFeature.Clan] = gates.groupMinRequieredLevel,
            [GameFeature.Event] = gates.eventMinRequiredValue,
        }, unlocked);
        Assert.All(World.Server.Content.Read<JsonObject>("side-games"), game => Assert.Equal(gates.eventMinRequiredValue, (int)game.Value!["fromLevel"]!));
    }

    [Fact]
    public void ABoostedMatchPaysDoubleAndItsLevelsAreClaimedUpToAMarkedCosmetic()
    {
        var game = World.AtHome(me => me.Player.xp = 18);
        game.Wait(() => game.Get<AllData>().GetFreeGiftReward("TURBO"));
        var match = new OnlineMatch(GameMode.Online4Player, [game]);
        match.PlayToTheEnd();
        match.GoHome();
        // The place is not fixed by the test, so any paying place will do: one that adds 50 coins
        // must leave 1000 + 2 * 50 = 1100. Places without coins are left out, so an unpaid finish
        // fails.
        Assert.Contains(game.Account.Player.coin, PlaceRewards.Solo.Where(place => place.addingCoin > 0).Select(place => 1000 + 2 * place.addingCoin));

        // The one match, begun with 18 xp, has to open both levels, since nothing more is played
        // between the claims. The badge must therefore outlast the claim of level 2 and go out
        // after level 3.
        foreach (var level in new[] { 2, 3 })
        {
            game.Play(8);
            ClientCoordinator.Instance!.CloseAllPopups();
            Assert.True(game.Find<HomePanel>()!.BadgeOf(HomeNotificationType.Pass).Active);
            var pass = OpenFromHome<GamePassPopup>(game, home => home.gamePassButtonHandler);
            game.Press(pass.FindAll<PassLevelHolder>().Single(row => row.Level == level).getRewardsButton);
            EmptyChest(game);
            Assert.Equal(level == 3 ? NewCosmeticNotifyStep.HomeProfile : NewCosmeticNotifyStep.None, game.Get<AllData>().GetNewCosmeticNotifyStep());
        }
        Assert.False(game.Find<HomePanel>()!.BadgeOf(HomeNotificationType.Pass).Active);
    }

    [Theory]
    [InlineData("")]
    [InlineData("https://store.example/app/24")]
    public void AnInvitationSpeaksOfAnAddressOnlyWhenThereIsOne(string address)
    {
        var game = World.AtHome();
        StackwellRuntime.Config!.StoreListingUrl = address;
        game.Press(OpenFromHome<InviteRewardPopup>(game, home => home.inviteRewardButtonHandler).shareButton);
        Assert.Contains(game.Account.Player.invite_code, game.Clipboard);
        // The dash belongs to the wording with an address, so its absence shows that no empty
        // ending is left behind; the game's name stands in for the address then.
        Assert.Equal(address != "", game.Clipboard.Contains('—'));
        Assert.Contains(address == "" ? LocalizationManager.Get("home.logo") : address, game.Clipboard);
    }
}

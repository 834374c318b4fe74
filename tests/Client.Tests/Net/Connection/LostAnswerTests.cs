/*
 * Loses the answer to a request the server has already carried out, then checks what the player
 * sees and what the account holds. Each test brings a device home, gets a popup and its button
 * from Open, and arranges the loss on the device's line before or just after the press. The tests
 * then play simulated time and compare toasts, popups and sent requests with the server's own
 * account. The order matters: a loss arranged after the answer has arrived would test nothing.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Net;

/// <summary>The server has done what was asked, and only its answer was lost.</summary>
public sealed class LostAnswerTests : RewardFixture
{
    [Theory]
    [InlineData("receive_reward_by_level")]
    [InlineData("ClaimPlayerInviteReward")]
    [InlineData("spin_wheel")]
    [InlineData("grant_wheel_reward")]
    [InlineData("change_player_name")]
    [InlineData("upgrade_group_max_count_with_spend")]
    public void WhatMayBeDoneIsNotOfferedAgainAndPaidOnce(string call)
    {
        // The account gets what the six cases draw on: a level for the pass, one invited player
        // for the ladder, and coins and gems to spend.
        var game = World.AtHome(me =>
        {
            me.Player.level = 9;
            me.Player.coin = 5000;
            me.Player.gem = 500;
            me.Player.numberOfPlayersInvited = 1;
            me.Player.nameChangedCount = 1;
        });
        World.Do(server => server.Get<Clans>().Found(server.Accounts[game.UserId], new Clan { name = "Lions" }));
        var (popup, button) = Open(game, call);
        game.Line.LoseAnswerTo(call);
        // The spot is kept, not the button, so later presses land on whatever covers that place by
        // then, as an impatient player's would.
        var place = button.ScreenRect.Center;
        // Up to 80 presses half a second apart give the popup 40 seconds to close.
        for (var press = 0; press < 80 && !popup.IsDestroyed; press++)
        {
            game.Press(place);
            game.Play(0.5);
        }

        Assert.True(popup.IsDestroyed);
        AssertToast("error.no_answer");
        Assert.Equal(0, ClientCoordinator.Instance!.OpenAddressablePopupCount);
        // One request on record, despite the many presses, proves that the call was not repeated
        // and so cannot be paid twice.
        Assert.Single(game.Line.Sent(call));
        game.Play(1);
        var held = game.Account.Player;
        var known = game.Get<AllData>().thisPlayer!;
        Assert.Equal(held.coin, known.coin);
        Assert.Equal(held.gem, known.gem);
        Assert.Equal(held.playerName, known.playerName);
        // One invited player leaves one reward waiting, so the badge stays lit in every case but
        // the one that claims it.
        Assert.Equal(call != "ClaimPlayerInviteReward", game.Find<HomePanel>()!.BadgeOf(HomeNotificationType.InviteReward).Active);
        Assert.False(LoadingPopup.Instance!.IsVisible);
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void WhatWasAskedForAsTheLineBrokeMayHaveBeenDone()
    {
        const string Rename = "change_player_name";
        var game = World.AtHome();
        var (_, button) = Open(game, Rename);
        game.Press(button);
        // Cutting only once the request is on record as sent leaves open whether the server acted,
        // so the toast must speak of a missing answer and not of a failure.
        game.PlayUntil(() => game.Line.Sent(Rename).Count == 1, atMost: 1);
        game.Line.Cut();
        game.Line.Mend();
        game.Play(1);
        AssertToast("error.no_answer");
    }

    [Fact]
    public void ACallInTheBackgroundThatGetsNoAnswerLeavesADialogAlone()
    {
        const string Rename = "change_player_name";
        // The scripted refusal keeps the rename popup open, so if it closes later, the background
        // call must have closed it.
        World.Script(Rename, _ => new { success = false });
        var game = World.AtHome();
        var (popup, button) = Open(game, Rename);
        game.Line.LoseAnswerTo(NakamaConnection.LastOnlineRpc);
        Host.Run(() => game.Get<NakamaConnection>().RPCCall(NakamaConnection.LastOnlineRpc, "{}"));
        // The background call is left one second short of its time limit. With the next answers
        // delayed by a second, that limit runs out while the rename is still under way, which is
        // when the two could be confused.
        game.Play(GuardedSocket.RequestSeconds - 1);
        game.Line.Delay = 1;
        game.Press(button);
        game.Play(5);
        AssertToast("account.name_change_failed");
        game.Play(10);
        Assert.False(popup.IsDestroyed);
    }

    /// <summary>
    /// Leads to the popup and the node whose press ends in the given call. Navigation goes through
    /// the screens where it can, so the client has loaded what the popup needs. Any name without a
    /// case of its own falls through to the clan form.
    /// </summary>
    static (Popup, Node) Open(Device game, string call)
    {
        switch (call)
        {
            case "receive_reward_by_level":
                var pass = OpenFromHome<GamePassPopup>(game, home => home.gamePassButtonHandler);
                return (pass, pass.FindAll<PassLevelHolder>().Last(row => row.getRewardsButton.Active).getRewardsButton);
            case "ClaimPlayerInviteReward":
                var ladder = OpenFromHome<InviteRewardPopup>(game, home => home.inviteRewardButtonHandler);
                return (ladder, ladder.FindAll<InviteRewardItem>().First(step => step.Status == InviteRewardItemStatus.Ready));
            // Both wheel calls start from the same spin button; they differ only in which answer
            // the test loses.
            case "spin_wheel" or "grant_wheel_reward":
                game.Press(OpenFromHome<FreeGiftPopup>(game, home => home.FreeGiftButton).Find<FreeGiftCard_Wheel>()!.button);
                var wheel = Arrived<WheelPopup>(game);
                return (wheel, wheel.spinButton);
            case "change_player_name":
                var rename = game.Open<ChangeNamePopup>();
                rename.Initialize(game.Get<AllData>().thisPlayer!);
                game.Type("Renamed");
                return (rename, rename.okButton!);
            default:
                // The clan was founded directly on the server, so the client must read it again
                // before the form can show it.
                game.Wait(game.Get<AllData>().RereadGroup);
                var form = game.Open<EditGroupPopup>();
                return (form, form.upgradePriceButton);
        }
    }
}

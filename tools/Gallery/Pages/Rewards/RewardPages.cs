/*
 * Shows the ways to earn rewards outside a match: free gifts, codes, the wheel, the daily
 * calendar, invitations, the level pass and boosters. State that a popup reads is put on the
 * account or scripted on the server before the popup opens. The calendar pages share AfterDays,
 * which writes the streak.
 */
using Brelta.Server;

namespace Brelta.Gallery;

static class RewardPages
{
    [Page]
    static void FreeGifts(Device game) => game.AtHome().Open<FreeGiftPopup>();

    [Page]
    static void FreeGiftsTaken(Device game)
    {
        game.AtHome(me =>
        {
            me.Player.isSocialMediaUpdated = me.Player.haveRecievedInviterGift = true;
            me.Book("gallery", reward: new() { rewheelCount = 2 });
        });
        // Replaces the server's answer before the popup opens, so that the wheel and the free gift
        // count as used today.
        game.World.Script("get_all_reward_status", _ => new { wheelUpdatedToday = true, freeGiftUpdatedToday = true });
        game.Open<FreeGiftPopup>();
    }

    [Page]
    static void GiftCode(Device game) => game.AtHome().Open<InsertCodePopup_GiftCode>();

    [Page]
    static void InviterCode(Device game)
    {
        var popup = game.AtHome().Open<InsertCodePopup_Inviter>();
        // The code mixes Latin characters with Persian digits, so the field has to cope with both.
        game.Type("K7M۲۳X");
        game.Press(popup.okButton);
    }

    [Page]
    static void Wheel(Device game) => game.AtHome().Open<WheelPopup>().Initialize(null, hasFreeDailySpinHint: true);

    /// <summary>
    /// The last claim was yesterday, so the streak is unbroken and today's reward is still open;
    /// CalendarClaimed puts the claim on today.
    /// </summary>
    [Page(2)]
    static void Calendar(Device game) => AfterDays(game, 23, daysAgo: 1).SetData(calledByHome: true);

    [Page(2)]
    static void CalendarClaimed(Device game) => AfterDays(game, 54, daysAgo: 0).SetData(calledByHome: true);

    [Page]
    static void Comeback(Device game) => game.AtHome().Open<ComebackRewardPopup>().SetData(new() { success = true, eligible = true });

    [Page]
    static void InviteOthers(Device game) => game.AtHome().Open<InviteOthersPopup>();

    /// <summary>
    /// Three players are invited and the rewards for 1 and 2 are claimed, which leaves the third to
    /// collect.
    /// </summary>
    [Page(2)]
    static void InviteLadder(Device game) => game.AtHome(me =>
        (me.Player.numberOfPlayersInvited, me.Player.claimedPlayerRewards) = (3, new() { ["1"] = true, ["2"] = true })).Open<InviteRewardPopup>().SetData(-1);

    [Page(2)]
    static void LevelPass(Device game) =>
        game.AtHome(me => (me.Player.level, me.Player.claimedLevelRewards) = (4, new() { ["2"] = true })).Open<GamePassPopup>().SetData(-1);

    [Page]
    static void BoosterPacks(Device game) => game.AtHome().Open<BoosterPopup>();

    [Page]
    static void BoosterRunning(Device game)
    {
        // Waited for, so the booster is already running when the popup opens.
        game.AtHome().Wait(() => game.Get<AllData>().GetFreeGiftReward("TURBO"));
        game.Open<BoosterPopup>();
    }

    [Page]
    static void BoosterActivated(Device game) => game.AtHome().Open<BoosterActivatedPopup>();

    static DailyRewardPopup AfterDays(Device game, int days, int daysAgo) => game.AtHome(me =>
    {
        var streak = me.Own<DailyCalendar.Streak>();
        streak.day = days;
        // Counted in Tehran days from the world's clock, not the machine's, so the page looks the
        // same whenever it is made.
        streak.claimedOn = Tehran.DayOf(game.World.Now).AddDays(-daysAgo);
    }).Open<DailyRewardPopup>();
}

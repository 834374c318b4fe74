/*
 * Shows the own profile, the profiles of others, reports, and the popups for linking or switching
 * an account. Pages about the own player open a popup from the home screen, with the account
 * filled by Veteran where a long history should show. Pages about somebody else go through Visit,
 * which creates a second account on the server, fetches it as the client would and hands the
 * result to the popup the page has chosen.
 */
using Brelta.Server;

namespace Brelta.Gallery;

/// <summary>Profiles, the account behind the own one, and reports.</summary>
static class ProfilePages
{
    [Page]
    static void Profile(Device game) => game.AtHome(Veteran).Open<ThisPlayerProfilePopup>();

    [Page]
    static void ProfileNewcomer(Device game) => game.AtHome().Open<ThisPlayerProfilePopup>();

    [Page]
    static void ProfileFurtherDown(Device game)
    {
        var profile = game.AtHome(Veteran).Open<ThisPlayerProfilePopup>();
        // Scrolled before the press, because the last badge slot sits further down the profile.
        profile.profileBodyScroll.Share = 1;
        game.Press(profile.honours.profileBadgeSlots[^1]);
    }

    [Page]
    static void ProfileOfStranger(Device game) => Visit(game.AtHome(), player => OthersProfilePopup.Show(player));

    /// <summary>
    /// The viewer's rank is given twice, as a number on the account and as an argument to the view,
    /// and both say SuperAdmin. The visited player's rank is written onto the fetched PlayerInfo
    /// just before it is shown.
    /// </summary>
    [Page]
    static void ProfileOfClanMember(Device game) => Visit(game.AtHome(me => me.Player.memberStatus = (int)MemberStatus.SuperAdmin), player =>
    {
        player.memberStatus = MemberStatus.Member;
        return OthersProfilePopup_GroupAdminView.Show(player, MemberStatus.SuperAdmin);
    });

    [Page]
    static void ProfileForAdmins(Device game) =>
        Visit(game.AtHome(), async player => (await ClientCoordinator.Instance!.OpenPopup<OthersProfilePopup_AdminView>())!.SetData(player));

    /// <summary>
    /// The popup takes the loaded player, so the home screen has to be reached before thisPlayer is
    /// read.
    /// </summary>
    [Page]
    static void ProfileRename(Device game) => game.AtHome(Veteran).Open<ChangeNamePopup>().Initialize(game.Get<AllData>().thisPlayer!);

    [Page]
    static void ProfileReport(Device game)
    {
        var report = game.AtHome().Open<ReportPopup>();
        report.ShowReportForPlayer("somebody", isBot: false);
        game.Press(report.form.reasonBindings[^1]);
    }

    /// <summary>
    /// Adds the panel straight to the root, without the popup that ProfileReport opens around its
    /// form.
    /// </summary>
    [Page]
    static void ProfileReportPanel(Device game) => game.AtHome().Root.Add(new ReportPanel()).ShowReportForPlayer("somebody", isBot: false);

    [Page]
    static void AccountSwitch(Device game)
    {
        game.Press(game.AtHome().Open<ThisPlayerProfilePopup>().changeAccountBtn);
        game.Play(1);
    }

    [Page]
    static void AccountSwitchEmail(Device game) => game.AtHome().Open<ChangeAccountPopup>();

    [Page]
    static void AccountSwitchPhone(Device game) => game.AtHome(me => me.Player.gamesPlayed = 1).Open<ChangeAccountWithPhonePopup>();

    [Page]
    static void AccountPhone(Device game) => game.AtHome().Open<LinkPhonePopup>();

    [Page]
    static void AccountPhoneCode(Device game)
    {
        var popup = game.AtHome().Open<LinkPhonePopup>();
        popup.phoneInput.Text = "09121234567";
        game.Press(popup.submitPhoneButton);
        game.Play(2);
        // Read only after the number has been submitted and two seconds have played, which gives
        // the server time to send its message. With no message in the list, the index would throw.
        TextMessageCard.Show(game.World.TextMessages[0].Phone, game.World.TextMessages[0].Code);
        game.Play(1);
    }

    [Page]
    static void AccountEmail(Device game) => game.AtHome().Open<RegisterEmailPopup>();

    [Page]
    static void AccountEmailUnchecked(Device game) => game.AtHome().Open<UncheckedSignInPopup>();

    /// <summary>
    /// The order matters: the account must exist before it can found a clan, and the clan must
    /// stand before the client fetches the player, or the profile would lack it. The task from show
    /// is awaited, so the popup is up before the last second plays.
    /// </summary>
    static void Visit(Device game, Func<PlayerInfo, Task> show)
    {
        var id = game.World.NewAccount(Veteran);
        game.World.Do(server => server.Get<Clans>().Found(server.Accounts[id], new Clan { name = LocalizationManager.IsForeign ? "Night Owls" : "شیرهای البرز" }));
        game.Wait(async () => await show((await game.Get<AllData>().GetPlayerInfo(id))!));
        game.Play(1);
    }

    /// <summary>
    /// Passed to AtHome for the own account and to NewAccount for a visited one, so both kinds of
    /// profile show the same history.
    /// </summary>
    static void Veteran(Account account)
    {
        var player = account.Player;
        player.playerName = account.IsForeign ? "Nora" : "نگار";
        player.nameChangedCount = 1;
        player.level = 14;
        player.xp = 21_500;
        player.cup = 1840;
        player.coin = 12_450;
        player.gamesPlayed = 412;
        // 163 wins in 412 games come to just under 40 percent. The same 163 stands sixth among the
        // badge counts below.
        player.gamesWon = 163;
        player.current_avatar = 14;
        player.current_frame = 5;
        player.current_banner = 4;
        player.current_logo = 3;
        player.current_dice = 6;
        player.globalRank = 1;
        player.collections_owned_total = 2;
        player.medals = new() { ["weekly_leaderboard_gold"] = 3, ["weekly_leaderboard_bronze"] = 1, ["monthly_leaderboard_silver"] = 2, ["monthly_leaderboard_gold"] = 1 };
        // Zip pairs the keys, in the order of their enum values, with the eight numbers. It stops
        // at the shorter list, so a ninth key would get no badge, and a key inserted in the middle
        // would shift the counts after it.
        player.badges = Enum.GetValues<ProfileBadgeServerKey>().Zip([1, 2, 4, 12, 1, 163, 24, 120]).ToDictionary(badge => badge.First.ToServerKey(), badge => badge.Second);
    }
}

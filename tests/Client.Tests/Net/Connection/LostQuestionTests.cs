/*
 * Makes the server refuse or fail single questions and checks that the client neither forgets what
 * it knew nor presents a guess as fact. Start gives a device past its first match with a prepared
 * account, Refuse scripts failures for named questions, and Shows looks for a translated text on a
 * screen. When Refuse is called decides the meaning of a test: before AtHome the client never
 * learns the answer, while afterwards it still holds an older one. Unscript lets the real server
 * answer again, to show that a failure is not remembered.
 */
using Brelta.Server;
using Nakama;

namespace Brelta.Client.Tests.Net;

/// <summary>No answer is no "no": what was known stays, and nothing is said that nobody knows.</summary>
public sealed class LostQuestionTests : RewardFixture
{
    const string ConnectionLost = "common.connection_error_please_try_again";

    /// <summary>
    /// The account gets level 9, 50 gems, three invited players and no ticket for another spin, so
    /// a spin offered in these tests can only be the free one.
    /// </summary>
    Device Start() => World.NewDevice().AfterFirstMatch().AtHome(me =>
        (me.Player.level, me.Player.gem, me.Player.numberOfPlayersInvited, me.Player.ticketInventory.rewheel) = (9, 50, 3, 0));

    /// <summary>
    /// Each named question fails with an internal error until it is unscripted; all others still
    /// reach the server.
    /// </summary>
    void Refuse(params string[] questions) => Array.ForEach(questions, question => World.Script(question, _ => throw ApiError.Internal()));

    /// <summary>
    /// The expected text goes through the same display normalisation as the labels, since the raw
    /// translation could differ from what is drawn. Labels hidden in the tree don't count.
    /// </summary>
    static bool Shows(Node screen, string key) =>
        screen.FindAll<Label>().Any(line => line.ActiveInTree && line.Text == LocalizationManager.NormalizeForDisplay(LocalizationManager.Get(key)));

    [Theory]
    [InlineData(429, true)]
    [InlineData(503, true)]
    [InlineData(404, false)]
    public void AQuestionForWhichTheServerWasTooBusyIsAskedOnceMore(int status, bool isAskedAgain)
    {
        const string Question = "GET /v2/account";
        var game = Start();
        game.Play(3);
        World.Traffic.Clear();
        // The script removes itself before it throws, so only the first request is refused and a
        // second one gets the real answer.
        World.Script(Question, _ =>
        {
            World.Unscript(Question);
            throw new ApiError(status, 14, "No.");
        });
        var answer = game.Wait(async () =>
        {
            try
            {
                return await game.Get<NakamaConnection>().GetAccount();
            }
            catch (ApiResponseException)
            {
                return null;
            }
        });
        Assert.Equal(isAskedAgain, answer is not null);
        // Status 429 and 503 lead to two requests and an account. Status 404 is a definite answer,
        // so there is one request and the exception, turned into null above.
        Assert.Equal(isAskedAgain ? 2 : 1, World.Traffic.Count(packet => packet.Head == Question));
    }

    [Fact]
    public void ARunningTournamentStaysAndWhoeverHasSignedUpIsSomebody()
    {
        var game = Start();
        Refuse("get_tournament_for_client");
        game.Press(OpenFromHome<TournamentJoinPopup>(game, home => home.tournomentButton).joinButton);
        // The sign-ups could not be read again, so the page must not claim that nobody has joined.
        Assert.False(Shows(Arrived<TournamentLeaderboardPopup>(game), "tournament.nobody_yet"));

        // With its stored data gone, the client has nothing to fall back on, and the same refusal
        // now has to be reported.
        game.Get<AllData>().ResetAllData();
        game.Wait(TournamentEntry.OpenByState);
        AssertToast("home.problem_getting_tournament_info");
    }

    [Fact]
    public void WhoeverLooksForAMissingTournamentFindsIt()
    {
        var device = World.NewDevice().AfterFirstMatch();
        // Refusing before the player comes home leaves the home screen without a tournament; the
        // press further down then has to ask again.
        Refuse("get_tournament_for_client");
        var game = device.AtHome();
        World.Unscript("get_tournament_for_client");
        game.Press(game.Find<HomePanel>()!.moneyBasedTournamentButton);
        Arrived<TournamentJoinPopup>(game);
        Assert.True(game.Find<HomePanel>()!.tournomentButton.Active);
    }

    /// <param name="day">0 while it runs, 4 while it is announced.</param>
    [Theory]
    [InlineData(0)]
    [InlineData(4)]
    public void NobodyHasWonATournamentWhoseEndIsUnknown(int day)
    {
        World.Jump(TimeSpan.FromDays(day));
        var game = Start();
        var known = game.Wait(() => game.Get<AllData>().GetTournamentForClient());
        Assert.Equal(day == 0, known.tournament_is_active);
        Refuse("get_tournament_for_client");
        // Time moves to the very second at which the known data runs out: the deadline of a
        // running tournament, or the start of an announced one. From then on the old answer says
        // nothing about the present state, and the client can't get a new one.
        World.Jump(DateTimeOffset.FromUnixTimeSeconds(day == 0 ? known.GetDeadlineSeconds() : known.GetStartSeconds()) - World.Now);
        game.Wait(TournamentEntry.OpenByState);
        AssertToast("home.problem_getting_tournament_info");
    }

    [Fact]
    public void TheFreeSpinOfTheGiftPageCountsAndAMissingWheelIsNotReady()
    {
        var game = Start();
        var page = OpenFromHome<FreeGiftPopup>(game, home => home.FreeGiftButton);
        // The gift page has already loaded when the refusals begin, so the wheel can know of the
        // free spin only from what was read before.
        Refuse("get_all_reward_status", "get_wheel_items");
        game.Press(page.Find<FreeGiftCard_Wheel>()!.button);
        var wheel = Arrived<WheelPopup>(game);
        Assert.True(Shows(wheel, "wheel.free_today"));
        // Knowing that a spin is free is not enough: without the wheel's items the press must end
        // in a message and not in a spin.
        game.Press(wheel.spinButton);
        game.Play(0.5);
        AssertToast("wheel.wheel_isn_t_ready");
    }

    [Fact]
    public void WithoutItsTablesTheShopNamesNoPriceAndNoReward()
    {
        var game = Start();
        Refuse("get_shop_items");
        Assert.True(Shows(OpenFromHome<InviteRewardPopup>(game, home => home.inviteRewardButtonHandler), ConnectionLost));
        ClientCoordinator.Instance!.CloseAllPopups();
        Assert.True(Shows(OpenFromHome<GamePassPopup>(game, home => home.gamePassButtonHandler), ConnectionLost));
        Assert.True(Shows(game.Open<StorePopup>(), ConnectionLost));
        ClientCoordinator.Instance!.CloseAllPopups();

        var inventory = game.Open<InventoryProfileCosmeticPopup>();
        game.Play(0.5);
        AssertToast(ConnectionLost);
        inventory.SelectCollectionTab();
        game.Play(3);
        var part = game.Root.FindAll<CosmeticEntry>().First(part => part is { Kind: CosmeticItemKind.frames, IsOwned: false });
        game.Press(part);
        var details = Arrived<ShopPopupFrame>(game);
        Assert.True(Shows(details, ConnectionLost));
        // With no price known, closing must be the only thing left to press, so nothing can be
        // bought blindly.
        Assert.DoesNotContain(details.FindAll<Button>(), button => button.ActiveInTree && button != details.closeButton);

        World.Unscript("get_shop_items");
        game.Press(details.closeButton!);
        game.Play(1);
        // The same entry is pressed again without reopening the inventory, which shows that the
        // failed read was not kept as a result.
        game.Press(part);
        Assert.False(Shows(Arrived<ShopPopupFrame>(game), ConnectionLost));
    }

    [Fact]
    public void OnlyOfflineDoTheRulesAskThePlayerToGoOnline()
    {
        var game = Start();
        Refuse("get_game_config_blob");
        var rules = game.Open<PrivacyPopup>();
        game.Play(2);
        Assert.True(Shows(rules, ConnectionLost));
        rules.ClosePopup();
        // The refusal stays in force; only the chosen offline mode differs, and with it the text
        // changes from a connection error to the advice to go online.
        game.Get<ConnectionService>().PrepareForOfflineMode();
        rules = game.Open<PrivacyPopup>();
        game.Play(2);
        Assert.True(Shows(rules, "settings.rules_need_server"));
    }

    [Fact]
    public void ThereIsNoMissionBeforeItIsKnown()
    {
        World.Jump(TimeSpan.FromDays(1));
        var game = Start();
        var popup = OpenFromHome<ChallengesJoinPopup>(game, home => home.challengesMinigameButton);
        Refuse("challenge_get_active_challenge_minigames");
        game.Press(popup.joinButton);
        var screen = Arrived<ChallengesGamePopup>(game);
        Assert.False(screen.questView.Active);
        World.Unscript("challenge_get_active_challenge_minigames");
        // The popup stays open throughout. Once the server answers again and the player's data is
        // marked as doubtful, the mission has to appear within three seconds without the player
        // doing anything.
        game.Get<AllData>().DoubtPlayer();
        game.Play(3);
        Assert.True(screen.questView.Active);
    }
}

/*
 * Covers changing the own name: the free first time, the price afterwards, names that are turned
 * down and the question after a newcomer's first match. The popup decides between a free and a
 * paid button from what the game knows of the player, while the server may know better; several
 * tests open that gap by changing the account or losing an answer while the popup is in use. Name
 * and gems are then read from the account: it starts with 30 gems, and a paid change leaves 10.
 */
namespace Brelta.Client.Tests.Profile;

public sealed class RenameTests : AccountFixture
{
    [Fact]
    public void TheFirstRenameIsFreeTheNextPaidOnceAndAFailedOneChangesNothing()
    {
        var game = World.AtHome(me => me.Player.playerName = "سارا <۳");
        var profile = OwnProfile(game);
        Tap(game, profile.changeNameButton);
        Assert.True(Arrived<ChangeNamePopup>(game).okButton!.Refused);
        game.Line.Delay = 0.05;
        // Presses the same spot twice, as an impatient player would, so a change that isn't
        // guarded would be paid twice. A popup left open by a failed attempt is used again. The
        // spot is taken beforehand because the first press may close the popup.
        void Rename(string name)
        {
            if (game.Find<ChangeNamePopup>() is null)
                Tap(game, profile.changeNameButton);
            var popup = Arrived<ChangeNamePopup>(game);
            Write(game, popup.customInputField, name);
            var button = popup.okButton!.ScreenRect.Center;
            game.Press(button);
            game.Press(button);
            game.Play(1);
        }
        (string, int) Held() => (game.Account.Player.playerName, game.Account.Player.gem);

        // Blanks alone never reach the server; blanks around a name are cut off.
        Rename("  ");
        Assert.Empty(game.Line.Sent("change_player_name"));
        Rename(" Sara ");
        // Still 30 gems: the first change is free.
        Assert.Equal(("Sara", 30), Held());
        Assert.True(Reads(profile, "Sara") && Reads(game.Find<HomePanel>()!, "Sara"));

        World.Script("change_player_name", _ => new { success = false });
        Rename("Nobody");
        AssertToast(game, "account.name_change_failed_try_again");
        Assert.True(Reads(profile, "Sara"));
        World.Unscript("change_player_name");
        // The failed attempt cost nothing, so this one takes the gems from 30 to 10.
        Rename("Nora of the Owls");
        Assert.Equal(("Nora of the Owls", 10), Held());
        // Ten gems are less than the price of 20, so the name stays and the store opens.
        Rename("Mina");
        Assert.Equal(("Nora of the Owls", 10), Held());
        Assert.NotNull(game.Find<StorePopup>());
    }

    [Theory]
    [InlineData("Alex Goh", false)]
    [InlineData("Goh Alex", false)]
    [InlineData("Sara*Goh", false)]
    [InlineData("Alex Gohar", true)]
    [InlineData("***Sara***", true)]
    public void ANameInWhichOthersWouldReadAMaskIsNotSold(string name, bool isSold)
    {
        // One change already made means that this one has its price, which lets the gems show
        // whether the name was sold.
        var game = World.AtHome(me => me.Player.nameChangedCount = 1);
        Tap(game, OwnProfile(game).changeNameButton);
        var popup = Arrived<ChangeNamePopup>(game);
        Write(game, popup.customInputField, name);
        Assert.Equal(!isSold, popup.okButton!.Refused);
        Tap(game, popup.okButton);
        // The refused button may be pressed, but name and gems stay as they are.
        Assert.Equal((isSold, isSold ? 10 : 30), (game.Account.Player.playerName == name, game.Account.Player.gem));
        if (isSold)
            return;

        Assert.True(Shows(game, "account.need_pick_name"));
        // By now the mask stands in the field.
        Tap(game, popup.okButton);
        Assert.Equal(30, game.Account.Player.gem);
        Write(game, popup.customInputField, "**Sara**");
        Tap(game, popup.okButton);
        Assert.Equal(("**Sara**", 10), (game.Account.Player.playerName, game.Account.Player.gem));
    }

    [Fact]
    public void WhoAsksForAnotherNameBeforeTheFirstIsAnsweredSeesItsPrice()
    {
        var game = World.AtHome();
        var profile = OwnProfile(game);
        // The server gets the first name but its answer is lost, so the game can't be sure that
        // the free change is still there. Opening the popup again has to show the price.
        game.Line.LoseAnswerTo("change_player_name");
        Tap(game, profile.changeNameButton);
        var popup = Arrived<ChangeNamePopup>(game);
        Write(game, popup.customInputField, "Sara");
        Tap(game, popup.okButton!);
        Tap(game, popup.closeButton!);
        Tap(game, profile.changeNameButton);
        Assert.IsType<PriceButton>(Arrived<ChangeNamePopup>(game).okButton);
    }

    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void AFreeNameThatWasUsedUpElsewhereCostsNothingBeforeItsPriceIsSeen(bool byKey)
    {
        var game = World.AtHome();
        Tap(game, OwnProfile(game).changeNameButton);
        var popup = Arrived<ChangeNamePopup>(game);
        Write(game, popup.customInputField, "Sara");
        // The free change is used up on the server while the popup still offers it.
        World.Change(game.UserId, me => me.Player.nameChangedCount = 1);
        // The place is kept from the free button, so the second press lands where the price has
        // just appeared.
        var place = popup.okButton!.ScreenRect.Center;
        game.Line.Delay = 0.4;
        Confirm();
        game.PlayUntil(() => popup.okButton is PriceButton);
        // Confirming the moment the price appears must not buy, since that press may have been
        // meant for the free button. The later tap, after the price has been on screen for a
        // second, does.
        Confirm();
        game.Play(1);
        Assert.Equal(30, game.Account.Player.gem);
        game.Line.Delay = MemoryLine.UsualDelay;
        Tap(game, popup.okButton);
        Assert.Equal(("Sara", 10), (game.Account.Player.playerName, game.Account.Player.gem));

        void Confirm()
        {
            if (byKey)
                game.Press(Key.Enter);
            else
                game.Press(place);
        }
    }

    [Fact]
    public void AMaskedNameIsNotSoldOnceTheFreeOneWasUsedUpElsewhere()
    {
        var game = World.AtHome();
        Tap(game, OwnProfile(game).changeNameButton);
        var popup = Arrived<ChangeNamePopup>(game);
        Write(game, popup.customInputField, "Goh Alex");
        World.Change(game.UserId, me => me.Player.nameChangedCount = 1);
        // The typed name was entered while the change was free. After this call the button turns
        // into one with a price, and the name must be turned down there too.
        game.Get<AllData>().DoubtPlayer();
        game.PlayUntil(() => popup.okButton is PriceButton);
        game.Play(1);
        Tap(game, popup.okButton!);
        Assert.Equal(30, game.Account.Player.gem);
    }

    [Fact]
    public void ANewcomerIsAskedForANameAfterTheFirstMatch()
    {
        var game = World.AtHome();
        // The wish to ask is noted before the match, outlasts a restart of the game and is gone
        // once a name has been accepted.
        game.Get<AllData>().SetPendingChangeNameOnReturnFromGame();
        EnterMatch(game, GameMode.OfflineBot);
        game.Wait(GameExitConfirmation.QuitGameAsync);
        Arrived<ChangeNamePopup>(game);
        // The news lie in front of it, and the window is closed there.
        game = game.StartAgain().PlayUntilHome();
        var popup = Arrived<ChangeNamePopup>(game);

        // The news come in front of it, as any other popup would.
        game.Wait(() => ClientCoordinator.Instance!.OpenPopup<SettingPopup>());
        Tap(game, Arrived<SettingPopup>(game).closeButton!);
        game.Line.Delay = 0.05;
        game.Type("Sa");
        // Home opens anew, and would ask again.
        game.Line.Cut();
        game.Line.Mend();
        game.Play(15);
        // Completes the "Sa" typed before the line was cut. "Sara" results only if the same popup
        // kept both its text and the focus.
        game.Type("ra");
        game.Press(Key.Enter);
        // The second press must not send the name again; a single request is counted below.
        game.Press(Key.Enter);
        game.Play(1);
        Assert.True(popup.IsDestroyed && Reads(game.Find<HomePanel>()!, "Sara"));
        Assert.Equal("Sara", game.Account.Player.playerName);
        Assert.Single(game.Line.Sent("change_player_name"));
        Assert.False(game.Get<AllData>().HasPendingChangeNameOnReturnFromGame);
    }
}

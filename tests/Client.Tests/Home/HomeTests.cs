/*
 * Checks the offline home screen and the name on the profile holder, without the connected game
 * that the other home tests use. Panels are opened through the Coordinator, Finish waits for them,
 * and Game.Play moves time on until the state can be read.
 */
namespace Brelta.Client.Tests.Home;

public sealed class HomeTests() : ScreenFixture("Home")
{
    /// <summary>
    /// Finds the name by its font size, so another text of size 40 placed before it, or a new size
    /// for the name, would break these tests.
    /// </summary>
    static string Name(ProfileHolder holder) => holder.FindAll<TextPrefab>().First(text => text.FontSize == 40).GetText();

    [Fact]
    public void ANewNameStaysUntilTheServerKnowsIt()
    {
        var holder = Game.Scenes.Root!.Add(new ProfileHolder());
        holder.SetData(new PlayerInfo { playerName = "old" });
        holder.UpdateName("new");
        // An older record still carries the old name and must not undo the change. Once the server
        // has sent the new name the hold is over, so "later" is taken over at once.
        holder.SetData(new PlayerInfo { playerName = "old" });
        Assert.Equal("new", Name(holder));
        holder.SetData(new PlayerInfo { playerName = "new" });
        holder.SetData(new PlayerInfo { playerName = "later" });
        Assert.Equal("later", Name(holder));
        // No player at all empties the name.
        holder.SetData(null);
        Assert.Equal("", Name(holder));
    }

    [Fact]
    public void AFirstStartGreetsSomebodyAtLevelOneAndEveryButtonLeadsSomewhere()
    {
        var home = Finish(Coordinator.OpenPanel<HomePanel_Offline>())!;
        Game.Play(3);
        var profile = home.Find<ProfileHolder>()!;
        Assert.Equal(LocalizationManager.Get("common.player"), Name(profile));
        Assert.Equal(1, profile.Find<Avatar>()!.Level);
        Assert.NotNull(profile.Find<Avatar>()!.Face.Picture);

        var buttons = home.FindAll<Button>().ToArray();
        Game.Press(buttons.Single(button => button is IconButton));
        Assert.True(Coordinator.IsOpenPopup<SettingPopup>().IsOpen);
        Coordinator.CloseAllPopups();

        var play = buttons.First(button => button is not IconButton);
        // Has to be in place before the press: it keeps the popup from arriving, so the button can
        // be seen resting until the gate opens.
        var gate = HoldBack<OfflineGamePopup>();
        Game.Press(play);
        Assert.False(play.Interactable);
        gate.SetResult();
        Game.Play(0.1);
        Assert.True(play.Interactable && Coordinator.IsOpenPopup<OfflineGamePopup>().IsOpen);
        // Anything logged above or below Info fails the test, so a quiet warning counts too.
        Assert.DoesNotContain(Game.Lines, line => line.Level != LogLevel.Info);
    }

    [Fact]
    public void AHomeScreenThatHasArrivedRests()
    {
        Finish(Coordinator.OpenPanel<HomePanel_Offline>());
        Game.Play(4);
        Assert.False(Game.Tweens.AnyRunning);
    }
}

using Brelta.Server;

namespace Brelta.Client.Tests;

public sealed class EventEndTests : EventFixture
{
    static readonly SideGame[] all = [.. typeof(SideGame).GetProperties().Where(each => each.PropertyType == typeof(SideGame)).Select(each => (SideGame)each.GetValue(null)!)];

    public static TheoryData<string> Words => [.. all.Select(side => side.Word)];

    [Theory]
    [MemberData(nameof(Words))]
    public void AScreenThatIsOpenAtTheEndSaysSoAndOffersNothingMore(string word)
    {
        var side = all.Single(side => side.Word == word);
        MinigameData row;
        while ((row = game.Wait(() => side.FetchRow())!) is not { is_active: true })
            world.Jump(TimeSpan.FromDays(1));
        game.Wait(side.OpenByState);
        game.Press(Shown<SideGameJoinPopup>().joinButton);
        Shown<SideGamePanel>();
        for (var match = 0; match < 6; match++)
            Win(game.UserId);
        ChangePlayer(me =>
        {
            me.Own<ChallengesProgress>().tile = 45;
            me.Own<ChallengesProgress>().dice = 5;
            me.Own<BuildingProgress>().tessik = 3000;
            me.Own<BuildingProgress>().floors = [.. Enumerable.Repeat("normal", 4)];
            me.Own<TourismProgress>().waiting = [new(4, "earlier")];
        });
        game.Wait(side.OpenByState);
        var panel = Shown<SideGamePanel>();
        var over = LocalizationManager.GetFormatted(side.Texts.Over, row.LocalizedTitle);
        Assert.DoesNotContain(over, TextsOf(panel));

        world.Jump(DateTimeOffset.FromUnixTimeSeconds(row.show_days_timestamp) - world.Now - TimeSpan.FromSeconds(2));
        world.Play(5);
        Assert.Contains(over, TextsOf(panel));
        world.Traffic.Clear();
        foreach (var part in panel.FindAll<Node>().Where(part => part.ActiveInTree && part is Pressable or ChallengesDice && part != panel.closeButton).ToArray())
        {
            game.Press(part.ScreenRect.Center);
            world.Play(0.5);
            ClientCoordinator.Instance!.CloseAllPopups();
        }

        Assert.DoesNotContain(world.Traffic, packet => !packet.ToServer && packet.Text.Contains("""\"success\":false"""));
        Assert.False(panel.IsDestroyed);
    }
}

/*
 * Checks how side games behave once their time is up, both for a screen that is still open and for
 * a player who comes back later. Join moves the world to a day on which the chosen game runs and
 * signs the player up. The tests then set progress on the server, jump to a moment taken from the
 * row that Join returned, and read the texts on the screen.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.SideGames;

public sealed class EventEndTests : EventFixture
{
    /// <summary>
    /// Found by reflection, so a further static property of this type on SideGame is tested without
    /// a change here. GetValue gets no instance, so an instance property of this type would throw.
    /// </summary>
    static readonly SideGame[] all = [.. typeof(SideGame).GetProperties().Where(each => each.PropertyType == typeof(SideGame)).Select(each => (SideGame)each.GetValue(null)!)];

    public static TheoryData<string> Words => [.. all.Select(side => side.Word)];

    [Theory]
    [MemberData(nameof(Words))]
    public void AScreenThatIsOpenAtTheEndSaysSoAndOffersNothingMore(string word)
    {
        var (side, row) = Join(word);
        for (var match = 0; match < 6; match++)
            Win(game.UserId);
        // Gives progress to several games at once, whichever one is under test. The fetch in
        // ChangePlayer also brings the booked wins to the client.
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

        // Stops two seconds short, so that the end passes while the panel is open and time is
        // played, not skipped.
        world.Jump(DateTimeOffset.FromUnixTimeSeconds(row.show_days_timestamp) - world.Now - TimeSpan.FromSeconds(2));
        world.Play(5);
        Assert.Contains(over, TextsOf(panel));
        world.Traffic.Clear();
        // ToArray takes the list before the first press, as presses may change the tree. Popups
        // are closed after each press, so that the next one meets the panel again.
        foreach (var part in panel.FindAll<Node>().Where(part => part.ActiveInTree && part is Pressable or ChallengesDice && part != panel.closeButton).ToArray())
        {
            game.Press(part.ScreenRect.Center);
            world.Play(0.5);
            ClientCoordinator.Instance!.CloseAllPopups();
        }

        // The raw string keeps its backslashes, so it finds an answer that is packed as escaped
        // text inside a packet.
        Assert.DoesNotContain(world.Traffic, packet => !packet.ToServer && packet.Text.Contains("""\"success\":false"""));
        Assert.False(panel.IsDestroyed);
    }

    /// <summary>
    /// The cases come in pairs around each game's limit, such as 4 and 5 puzzle pieces: the lower
    /// one only reads that the event is over, the higher one is asked to collect.
    /// </summary>
    [Theory]
    [InlineData("puzzle", 4, false)]
    [InlineData("puzzle", 5, true)]
    [InlineData("challenge", 3, false)]
    [InlineData("challenge", 4, true)]
    [InlineData("building", 2900, false)]
    [InlineData("building", 3000, true)]
    [InlineData("irantourism", 2, false)]
    [InlineData("irantourism", 3, true)]
    public void OnlyWhoseLeftoversReachAPrizeIsAskedToCollect(string word, int leftovers, bool isAsked)
    {
        var (side, row) = Join(word);
        string[] pieces = [.. Enumerable.Range(0, leftovers).Select(place => $"{place}")];
        ChangePlayer(me =>
        {
            (me.Own<PuzzleProgress>().filled, me.Own<PuzzleProgress>().waiting) = ([.. pieces], [.. pieces]);
            me.Own<ChallengesProgress>().dice = leftovers;
            me.Own<BuildingProgress>().tessik = leftovers;
            me.Own<TourismProgress>().waiting = [.. Enumerable.Repeat(new TourismProgress.Ticket(4, "earlier"), leftovers)];
        });
        game.Press(game.Find<SideGamePanel>()!.closeButton!);
        world.Jump(DateTimeOffset.FromUnixTimeSeconds(row.deadline_timestamp) - world.Now + TimeSpan.FromHours(1));
        world.Play(2);
        game.Wait(side.OpenByState);
        var texts = TextsOf(Shown<SideGameFinishedPopup>()).ToArray();
        Assert.Equal(!isAsked, texts.Contains(LocalizationManager.GetFormatted(side.Texts.Over, row.LocalizedTitle)));
        // The part of the text behind {1} is enough to recognise the line without knowing the
        // hours. The text must contain that placeholder, or the index fails.
        Assert.Equal(isAsked, texts.Any(text => text.EndsWith(LocalizationManager.Get("minigame.hours_left").Split("{1}")[1])));
    }

    /// <summary>On the first day on which the event runs.</summary>
    (SideGame Side, MinigameData Row) Join(string word)
    {
        var side = all.Single(side => side.Word == word);
        MinigameData row;
        // A missing row counts as not active, too, so the search goes on day by day. The row is
        // fetched again after each jump, and its timestamps belong to the round that is then
        // joined.
        while ((row = game.Wait(() => side.FetchRow())!) is not { is_active: true })
            world.Jump(TimeSpan.FromDays(1));
        game.Wait(side.OpenByState);
        game.Press(Shown<SideGameJoinPopup>().joinButton);
        Shown<SideGamePanel>();
        return (side, row);
    }
}

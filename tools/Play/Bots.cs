/*
 * Plays matches between bots in a real window without end. Play starts the client, registers a
 * scene that seats only bots, and has GoOn look at the game once a second. GoOn either leaves
 * finished standings or starts the next match from the home screen; at other times it does
 * nothing.
 */
using Brelta.Client;
using Brelta.Engine;
using Brelta.Rules;

namespace Brelta.Play;

/// <summary>Bots in the game's own window: one match follows the other, through the home screen and the door, at the pace of players.</summary>
sealed class Bots
{
    const int SecondsAtStandings = 10;

    static readonly (GameMode Mode, int Players)[] matches =
        [(GameMode.OfflineBot, 4), (GameMode.FakeOnline4Player, 4), (GameMode.OfflineBot, 2), (GameMode.FakeOnline2Vs2Player, 4)];

    /// <summary>
    /// Counts matches begun; the remainder picks the entry, so the fifth match repeats the first.
    /// </summary>
    int played;

    public static void Play(string dataFolder)
    {
        using var host = new WindowHost(dataFolder) { Surroundings = new Background(Background.Match) };
        var bots = new Bots();
        ClientApp.Start(host);
        host.Scenes.Register(ClientCoordinator.GameSceneName, SeatBots);
        host.Every(1, bots.GoOn, ClockKind.Real);
        host.Run();
    }

    /// <summary>Loads the match with a bot in every seat, also in the person's.</summary>
    static GameScene SeatBots()
    {
        // The seats are changed before the scene is made, which then finds no person in them.
        foreach (var seat in ServiceLocator.Get<AllData>().gameConfigs)
            seat.isBot = seat.isServerBot = true;
        return new GameScene(hasPerson: false);
    }

    void GoOn()
    {
        var host = Host.Current;
        var driver = host.Own<NetworkGameManager>();
        if (host.Scenes.Root?.FindAll<GameOverPanel>().FirstOrDefault(panel => panel.IsOpen) is { homeButton: { ActiveInTree: true, Interactable: true } home })
        {
            // Switched off at once, so that the looks during the next 10 seconds don't plan
            // further presses.
            home.Interactable = false;
            host.After(SecondsAtStandings, () => home.Pressed?.Invoke(), ClockKind.Real);
        }
        else if (ClientCoordinator.Instance?.IsOpenPanel<HomePanel_Offline>().IsOpen == true && driver is { InGame: false, IsLocalOfflineMatchEntryInProgress: false })
        {
            var (mode, players) = matches[played++ % matches.Length];
            Log.Info(nameof(Bots), $"Match {played}: {mode} with {players}.");
            Host.Run(() => driver.HandleOfflineMode(mode, players));
        }
    }
}

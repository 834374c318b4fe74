/*
 * Checks what an offline match keeps when the program dies without quitting. Begin starts a
 * program and a match; KillAndResume reads the save from disk, drops the host and takes the match
 * up in a new one. Match is looked up through the static instance each time, so after a resume it
 * means the new match.
 */
namespace Brelta.Client.Tests.Online;

/// <summary>The program ends without a word, and the player finds what the disk holds at that moment.</summary>
public sealed class KilledProgramTests : IDisposable
{
    /// <summary>
    /// Filled by StartProgram. Each test has to call Begin first, since Dispose uses it too.
    /// </summary>
    HeadlessHost game = null!;

    static GameManager Match => GameManager.Instance!;

    void StartProgram()
    {
        game = new HeadlessHost(seed: 2);
        ClientApp.Start(game);
        game.PlayUntil(() => ServiceLocator.HasService<AllData>());
    }

    void Begin(GameMode mode)
    {
        StartProgram();
        Host.Run(() => game.Own<NetworkGameManager>().HandleOfflineMode(mode, 4));
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true });
    }

    void KillAndResume()
    {
        // Read while the old program still runs, so nothing that it might write on its way out can
        // get in.
        var saved = LocalGameStatePersistence.GetOfflineState()!;
        game.Dispose();
        StartProgram();
        Host.Run(() => game.Own<NetworkGameManager>().HandleOfflineResumeAsync(saved));
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true });
    }

    [Fact]
    public void OnlyTheRunningTurnIsLost()
    {
        Begin(GameMode.OfflineBot);
        // Moves the wallet away from its starting value, so that a match begun afresh wouldn't
        // pass for the resumed one.
        Match.thisPlayer!.SpendMoney(333, playFx: false);
        Match.thisPlayer.RestoreTriedLuck();
        game.PlayUntil(() => Match.totalTurnsCompleted == 5);
        var atTurnStart = Match.GetGameData();
        var money = Match.thisPlayer.config.money;
        // The turn is now half done, with a pawn on its way. The resumed match must equal the
        // state noted at the start of the turn.
        game.PlayUntil(() => Match.playerList.Exists(seat => seat.isMoving));
        KillAndResume();
        Assert.Equal(atTurnStart, Match.GetGameData());
        Assert.Contains(GameUIMatchServices.SceneMenuPanel!.FindAll<Counter>(), amount => amount.Text == LocalizationManager.FormatNumber(money));
    }

    [Fact]
    public void FriendsPlayOnWhenTheFirstOfThemIsOut()
    {
        Begin(GameMode.OfflinePlayer);
        Match.playerList[0].Broke();
        // The turn is ended by hand, so that one completed turn is counted with the first seat
        // already out before the program is killed.
        Match.currentPlayer!.SetUnCompletedAction(null);
        Match.currentPlayer.EndMyTurn();
        game.PlayUntil(() => Match.totalTurnsCompleted == 1);
        KillAndResume();
        Assert.DoesNotContain(Match.thisPlayer!.thisPlayerUI!.FindAll<IconButton>(), button => button.ActiveInTree);
    }

    [Fact]
    public void ThePlayerIsToldOfASaveThatFailsOrMakesNoSense()
    {
        Begin(GameMode.OfflineBot);
        // A lone brace is JSON that breaks off. Only the message matters here, so the result of
        // the read is dropped.
        File.WriteAllText(LocalGameStatePersistence.OfflinePath, "{");
        LocalGameStatePersistence.GetOfflineState();
        AssertTold("save.unreadable");

        // A folder in the place of the save makes the next write fail. CreateDirectory throws
        // where a file has that name, so this also needs the read above to have cleared the broken
        // save away.
        Directory.CreateDirectory(LocalGameStatePersistence.OfflinePath);
        game.PlayUntil(() => Match.totalTurnsCompleted == 1);
        AssertTold("save.failed");

        static void AssertTold(string key) => Assert.Equal(LocalizationManager.Get(key), TextCautionNotif.instance!.Find<Label>()!.Text);
    }

    public void Dispose() => game.Dispose();
}

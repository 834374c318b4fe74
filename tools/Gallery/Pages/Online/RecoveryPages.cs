namespace Brelta.Gallery;

/// <summary>An online match in which somebody is away, cut off, or on the way back.</summary>
static class RecoveryPages
{
    /// <summary>Two turns have run out, and the server plays on.</summary>
    [Page]
    static void OnlinePlayedFor(Device game)
    {
        var match = HalfWay(game);
        match.Players[0].IsIdle = true;
        match.PlayUntil(() => game.Find<AutoPlayBanner>() is not null);
    }

    [Page(seconds: 2)]
    static void OnlineOtherCutOff(Device game)
    {
        HalfWay(game).Players[1].Game.Close();
        game.TakeThread();
    }

    [Page(Warns = ["Disconnected", "Connect failed", "get inventory"])]
    static void OnlineLineLost(Device game)
    {
        HalfWay(game);
        game.Line.Cut();
        // The game first tries to mend it without a word.
        game.Play(5);
    }

    [Page(Warns = ["Disconnected", "get inventory"])]
    static void OnlineReconnecting(Device game)
    {
        HalfWay(game);
        game.Line.Cut();
        game.Line.Mend();
        game.Line.Delay = 2;
    }

    static OnlineMatch HalfWay(Device game)
    {
        var (own, other) = LocalizationManager.IsRightToLeft ? ("سارا", "کیان") : ("Sara", "Kian");
        var match = new OnlineMatch(GameMode.Online4Player, game.AtHome(Called(own)), game.World.AtHome(Called(other)));
        match.PlayUntil(() => match.Server.TurnsCompleted >= 14);
        game.TakeThread();
        return match;

        static Action<Server.Account> Called(string name) => me => (me.Player.playerName, me.Player.level, me.Player.gamesPlayed) = (name, 6, 12);
    }
}

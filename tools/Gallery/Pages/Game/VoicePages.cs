/*
 * Plays a real online match between three devices of one world and then holds down the voice
 * control on two of them.
 */
namespace Brelta.Gallery;

static class VoicePages
{
    /// <summary>The player and one other talk; a third is muted.</summary>
    [Page]
    static void OnlineTalking(Device game)
    {
        string[] names = LocalizationManager.IsRightToLeft ? ["سارا", "کیان", "امیرحسین"] : ["Sara", "Kian", "Alexander"];
        // The first name goes to the given device; the other two get new devices in its world.
        Device[] games = [.. names.Select((name, at) => (at == 0 ? game : game.World.NewDevice()).AtHome(me => (me.Player.playerName, me.Player.level, me.Player.gamesPlayed) = (name, 6, 12)))];
        var match = new OnlineMatch(GameMode.Online4Player, games);
        match.PlayUntil(() => match.Server.TurnsCompleted >= 4);
        game.Find<GameManager>()!.FindPlayerByUserId(games[2].UserId)!.playerDisplay!.muteHandler.ToggleMute();
        // The pointers go down and are not lifted, so both keep talking.
        foreach (var talker in games[..2])
            talker.Receive(new PointerDown(0, talker.Find<PlayerVoiceHandler>()!.ScreenRect.Center));
        game.TakeThread();
    }

    [Page(seconds: 0.5)]
    static void OnlineNoMicrophone(Device game)
    {
        // Must be unplugged before the match starts.
        game.Microphone.IsPluggedIn = false;
        OnlineTalking(game);
    }
}

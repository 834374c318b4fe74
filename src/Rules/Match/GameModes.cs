namespace Brelta.Rules;

/// <summary>What kinds of match the modes stand for.</summary>
public static class GameModes
{
    extension(GameMode mode)
    {
        /// <summary>The server runs the match.</summary>
        public bool IsOnline => mode is GameMode.Online4Player or GameMode.Online2Vs2;

        /// <summary>Looks like an online match and is decided on the device.</summary>
        public bool IsFakeOnline => mode is GameMode.FakeOnline4Player or GameMode.FakeOnline2Vs2Player;

        /// <summary>Rerolls, redraws and throwing items can be paid for.</summary>
        public bool HasPaidExtras => mode == GameMode.OfflineTutorial || mode.IsOnline || mode.IsFakeOnline;
    }
}

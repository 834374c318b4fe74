namespace Brelta.Rules;

/// <summary>Who plays and who decides: the server in the two online modes, the device in all others.</summary>
public enum GameMode
{
    None,
    Online4Player,
    Online2Vs2,
    OfflineTutorial,
    OfflineBot,
    OfflinePlayer,
    FakeOnline4Player,
    FakeOnline2Vs2Player,
}

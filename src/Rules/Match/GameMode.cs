namespace Brelta.Rules;

/// <summary>How a match is played and who decides it.</summary>
public enum GameMode
{
    None = 0,
    Online4Player = 1,
    Online2Vs2 = 2,
    OfflineTutorial = 3,
    OfflineBot = 4,

    /// <summary>Several people on one device.</summary>
    OfflinePlayer = 5,

    /// <summary>Looks like an online match and is played against bots on the device.</summary>
    FakeOnline4Player = 6,
    FakeOnline2Vs2Player = 7,
}

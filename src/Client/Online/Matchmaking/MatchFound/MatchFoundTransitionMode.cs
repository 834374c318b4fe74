namespace Brelta.Client;

/// <summary>How the players are spread over the corners while a match begins.</summary>
public enum MatchFoundTransitionMode
{
    FourPlayer = 0,
    TwoVsTwo = 1,

    /// <summary>Two people or one against a bot: each has half of the door.</summary>
    TwoPlayer = 2,
}

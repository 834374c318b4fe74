namespace Brelta.Client;

/// <summary>Plays the way from the home screen into a match that was found.</summary>
public sealed class MatchFoundTransitionRunner
{
    /// <summary>While it plays, nothing may block the game.</summary>
    public static bool IsRunning
    {
        get => Host.Current.Own<MatchFoundTransitionRunner>().isRunning;
        set => Host.Current.Own<MatchFoundTransitionRunner>().isRunning = value;
    }

    bool isRunning;
}

/*
 * Reports the course of a match, the search for one and the tutorial, each under a colon-separated
 * name for Design and in some cases also as a token with attributes for Attribution. A match takes
 * two calls: LogGameStart leaves its time and type in the preferences, and LogGameEnd reads them
 * back to get the length, so the start has to come first. The tutorial methods all pass through
 * Tutorial, which decides whether anything is sent and tells LogTutorialComplete so.
 */
using System.Globalization;
using static Brelta.Client.AttributionTokens;

namespace Brelta.Client;

public sealed partial class AnalyticsManager
{
    const string GameStartTimeKey = "GameStartTime";
    const string GameStartGameTypeKey = "GameStartGameType";

    public void LogGameStart(GameMode gameMode)
    {
        // Outside release neither key is written, so this call gives LogGameEnd no start to
        // measure from.
        if (!RELEASEMODE)
            return;
        var type = GameTypeKey(gameMode);
        // ToBinary keeps the kind of the time beside its ticks, and FromBinary in LogGameEnd
        // restores both. Writing and parsing share the invariant culture, so the device's language
        // cannot change how the number reads.
        Preferences.Current.Set(GameStartTimeKey, UtcNow.ToBinary().ToString(CultureInfo.InvariantCulture));
        Preferences.Current.Set(GameStartGameTypeKey, type);
        Design($"game_start:{type}");
        Attribution(TOKEN_GAME_START, ("game_type", type));
    }

    /// <summary>Reports the end of a match and how long it took; nothing when no start was noted, since the length would be made up.</summary>
    public void LogGameEnd(GameMode gameMode)
    {
        if (!long.TryParse(Preferences.Current.GetText(GameStartTimeKey), CultureInfo.InvariantCulture, out var start))
            return;
        // A caller that no longer knows the mode passes None and gets the type noted at the start.
        var type = gameMode == GameMode.None ? Preferences.Current.GetText(GameStartGameTypeKey, "unknown") : GameTypeKey(gameMode);
        var minutes = (UtcNow - DateTime.FromBinary(start)).TotalMinutes;
        Design($"game_end:{type}", minutes);
        // Design gets the exact minutes, this report whole ones, with halves going to the even
        // number: 2.5 becomes 2 and 3.5 becomes 4.
        Attribution(TOKEN_GAME_END, ("duration_minutes", (int)Math.Round(minutes, MidpointRounding.ToEven)), ("game_type", type));
    }

    public void LogMatchmakingStart(GameMode gameMode)
    {
        Design($"matchmaking:start:{GameTypeKey(gameMode)}");
        Attribution(TOKEN_MATCHMAKING_START, ("game_type", GameTypeKey(gameMode)));
    }

    [Spare]
    public void Log2VS2MatchmakingStart() => LogMatchmakingStart(GameMode.Online2Vs2);

    public void LogPartyMatchmakingStart(GameMode gameMode)
    {
        Design($"partymatchmaking:start:{GameTypeKey(gameMode)}");
        Attribution(TOKEN_PARTY_MATCH_START, ("game_type", GameTypeKey(gameMode)));
    }

    public void LogMatchFound(GameMode gameMode)
    {
        Design($"matchmaking:success:{GameTypeKey(gameMode)}");
        Attribution(TOKEN_MATCH_FOUND, ("game_type", GameTypeKey(gameMode)));
    }

    [Spare]
    public void LogMatchFound()
    {
        Design("matchmaking:success");
        Attribution(TOKEN_MATCH_FOUND);
    }

    /// <param name="duration">Seconds from the search to the match.</param>
    public void LogMatchMakingDuration(int duration, GameMode gameMode) => Design($"matchmaking:{duration}:{GameTypeKey(gameMode)}");

    [Spare]
    public void LogMatchMakingDuration(int duration) => Design($"matchmaking:{duration}");

    /// <summary>
    /// The flag is written as .NET spells it, so four players online give a name that begins with
    /// "matchplayercount:4:True:".
    /// </summary>
    public void LogMatchPlayerCount(int playerCount, bool isOnline, GameMode gameMode) =>
        Design($"matchplayercount:{playerCount}:{isOnline}:{GameTypeKey(gameMode)}");

    [Spare]
    public void LogMatchPlayerCount(int playerCount, bool isOnline) => Design($"matchplayercount:{playerCount}:{isOnline}");

    public void LogMatchmakingCancel(string reason, int duration, GameMode gameMode)
    {
        // The duration stands only in this name; the attribution report below carries just the
        // reason and the type.
        Design($"matchmaking:cancel:{reason}:{duration}:{GameTypeKey(gameMode)}");
        Attribution(TOKEN_MATCH_CANCEL, ("reason", reason), ("game_type", GameTypeKey(gameMode)));
    }

    public void LogTutorialStart() => Tutorial("tutorial_start", TOKEN_TUTORIAL_START);

    public void LogTutorialStep(string stepName, int stepIndex) =>
        Tutorial($"tutorial_step:{stepIndex}:{stepName}", TUTORIAL_STEP_TOKEN, ("step_name", stepName), ("step_index", stepIndex));

    public void LogTutorialComplete()
    {
        // The state is marked only after a report really went out, so finishing the tutorial
        // outside release leaves it unmarked.
        if (Tutorial("tutorial_complete", TOKEN_TUTORIAL_COMPLETE))
            ServiceLocator.Get<TutorialState>().MarkTutorialAnalyticsSent();
    }

    /// <summary>Reports a step of the tutorial, but only of a player's first way through it. True when it was reported.</summary>
    bool Tutorial(string design, string token, params ReadOnlySpan<(string, object)> attributes)
    {
        // TryGet lets a call that comes before the tutorial state is registered end quietly
        // instead of failing.
        if (!RELEASEMODE || !ServiceLocator.TryGet<TutorialState>(out var tutorial) || !tutorial.ShouldSendTutorialAnalytics)
            return false;
        Design(design);
        Attribution(token, attributes);
        return true;
    }
}

namespace Brelta.Client;

/// <summary>What the server remembers of the player's last match.</summary>
public sealed class RecentMatchInfo
{
    const string LeftMatchPrefsKey = "brelta_left_match_v1";

    [Alias("match_id")]
    public string? matchId;

    [Alias("match_state")]
    public string? matchState;

    [Alias("player_ids")]
    public List<string>? playerIds;

    [Alias("players_data")]
    public MatchmakingUserData? playersData;

    /// <summary>The name of a <see cref="GameMode"/>.</summary>
    [Alias("game_mode")]
    public string? gameMode;

    [Alias("turn_order_user_ids")]
    public List<string>? turnOrderUserIds;

    [Alias("server_turn_orchestration")]
    public bool serverTurnOrchestration;

    /// <summary>The coins of the entry fee that the player has back, since the match broke off. Not every server says so.</summary>
    [Alias("paid_back")]
    public int paidBack;

    public bool HasMatchId => !string.IsNullOrWhiteSpace(matchId);

    /// <summary>The player has left it by choice or was told that it has ended, and the server has not heard of that.</summary>
    public bool IsLeft => HasMatchId && matchId!.Trim() == Preferences.Current.GetText(LeftMatchPrefsKey);

    public string NormalizeState => matchState?.Trim() ?? "";

    public bool IsActiveState => NormalizeState.ToLowerInvariant() is "active";

    public bool IsInProgressState => NormalizeState.ToLowerInvariant() is "in_progress" or "inprogress" or "playing" or "running" or "open";

    public bool IsFinishedState => NormalizeState.ToLowerInvariant() is "finished" or "ended" or "complete" or "completed";

    public bool ShouldAttemptRejoin => HasMatchId && !IsLeft && (IsActiveState || IsInProgressState || NormalizeState is "");

    public static void NoteLeft(string matchId) => Preferences.Current.Set(LeftMatchPrefsKey, matchId.Trim());
}

namespace Brelta.Client;

/// <summary>What a move in a match has brought a player in a side game.</summary>
public sealed class MinigameMatchFeedbackWire
{
    public string? kind;
    public bool show_ui;

    /// <summary>So that it is applied only once.</summary>
    public string? feedback_id;

    public string? user_id;
    public int player_index = -1;
    public long trigger_action_opcode;
    public int trigger_tile_id = -1;
    public string? reason;
    public IranTourismMatchLandReportResponse? iran_tourism;
    public ChallengesQuestReportResponse? challenge;

    public bool ShouldShowUi => show_ui;

    public bool IsIranTourismKind => "iran_tourism".Equals(kind, StringComparison.OrdinalIgnoreCase);

    [Spare]
    public bool IsChallengeKind => "challenge".Equals(kind, StringComparison.OrdinalIgnoreCase);
}

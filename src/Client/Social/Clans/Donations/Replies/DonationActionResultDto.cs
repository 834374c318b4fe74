namespace Brelta.Client;

/// <summary>The answer to asking, donating, collecting and cancelling.</summary>
public sealed class DonationActionResultDto
{
    public bool success;

    /// <summary>A sentence for the player.</summary>
    public string? error;

    public string? errorCode;
    public DonationRequestDto? request;
    public DonationInventorySnapshotDto? inventory;
    public int xpGranted;
    public int? previousXp;
    public int? newXp;
    public int? previousLevel;
    public int? newLevel;
    public int? levelUpThreshold;
    public ChatMessageDto? chatMessage;
    public PlayerInfo? player;
}

namespace Brelta.Client;

/// <summary>What this device remembers of the clan's chat.</summary>
public sealed class GroupChannelsData
{
    /// <summary>The id of the newest message that the player has seen.</summary>
    public string? lastGroupMessage;

    public string? currentGroupId;
}

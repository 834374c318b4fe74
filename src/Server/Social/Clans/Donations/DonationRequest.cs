namespace Brelta.Server;

/// <summary>A member's request for a ticket. Its fields are the keys on the wire that are the same for every viewer.</summary>
public sealed class DonationRequest
{
    public const string Open = "Open", Filled = "Filled", Collected = "Collected", Cancelled = "Cancelled";

    public sealed record Gift(string donorId, string donorName, string paidWith, int amount, int xpGranted, long at);

    public string requestId = "", clanId = "", requesterId = "", requesterName = "", type = "", status = Open, channelId = "";
    public string? channelMessageId;
    public int slotsTotal, gemCost, xpReward, version;
    public long createdAt, cooldownUntil;
    public bool payWithGemAvailable;
    public List<Gift> donations = [];

    public int slotsFilled => donations.Count;

    public int collectableAmount => status == Filled ? slotsFilled : 0;

    public Goods Tickets(int count) => type switch
    {
        "reroll" => new() { rerollCount = count },
        "redraw" => new() { redrawCount = count },
        _ => new() { escapeCardCount = count },
    };

    public int OwnedBy(PlayerRecord player) => type switch
    {
        "reroll" => player.ticketInventory.reroll,
        "redraw" => player.ticketInventory.redraw,
        _ => player.prisonEscapeCardCount,
    };

    /// <summary>The code of what keeps a member from giving, if anything does.</summary>
    public string? ObstacleFor(string donorId) => donorId == requesterId ? "OWN_REQUEST"
        : status is Filled or Collected ? "REQUEST_FULL"
        : status != Open ? "REQUEST_NOT_FOUND"
        : null;

    public bool CanBeCollectedBy(string userId) => userId == requesterId && status == Filled;

    /// <param name="viewer">Null for the chat, where all read the same text.</param>
    public JsonObject Form(Account? viewer)
    {
        var form = ServerJson.Tree(this);
        form["viewerIsRequester"] = viewer?.Id == requesterId;
        form["viewerCanCollect"] = viewer is not null && CanBeCollectedBy(viewer.Id);
        form["viewerCanDonate"] = viewer is not null && ObstacleFor(viewer.Id) is null;
        form["viewerOwnedCount"] = viewer is null ? 0 : OwnedBy(viewer.Player);
        if (viewer is not null && ObstacleFor(viewer.Id) is { } obstacle)
            form["viewerDonateDisabledReason"] = obstacle;
        return form;
    }
}

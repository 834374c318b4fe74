/*
 * Reports chats, clans, requests, clan donations and clicks on advertisements. Most methods only
 * build a name and, outside the donations, send a matching attribution token. Donations name their
 * asset by its server id, and giving or collecting one may also count as spending or as a reward.
 */
using static Brelta.Client.AttributionTokens;

namespace Brelta.Client;

public sealed partial class AnalyticsManager
{
    public void LogDirectChat()
    {
        Design("DirectChat");
        Attribution(TOKEN_DIRECT_CHAT);
    }

    public void LogJoinClan()
    {
        Design("JoinClan");
        Attribution(TOKEN_JOIN_CLAN);
    }

    /// <param name="requestType">"friendInvite", "clanInvite" or "partyInvite".</param>
    public void LogSendRequest(string requestType)
    {
        Design($"request:send:{requestType}");
        Attribution(TOKEN_SEND_REQUEST, ("type", requestType));
    }

    public void LogAcceptRequest(string requestType)
    {
        Design($"request:accept:{requestType}");
        Attribution(TOKEN_ACCEPT_REQUEST, ("type", requestType));
    }

    public void LogRejectRequest(string requestType)
    {
        // Without a colon: the reports of the past are kept under this name.
        Design($"request:reject{requestType}");
        Attribution(TOKEN_REJECT_REQUEST, ("type", requestType));
    }

    public void LogClanDonationRequest(DonationAssetType assetType) => Design($"clan_donation:request:{DonationAssetTypeUtil.ToServerId(assetType)}");

    public void LogClanDonationCancel(DonationAssetType assetType) => Design($"clan_donation:cancel:{DonationAssetTypeUtil.ToServerId(assetType)}");

    public void LogClanDonationDonate(DonationAssetType assetType, string? payWith, int gemCost)
    {
        var asset = DonationAssetTypeUtil.ToServerId(assetType);
        // Brings the means into one form before it is compared and reported: " Gem " becomes
        // "gem", and null or blank becomes "unknown".
        var means = string.IsNullOrWhiteSpace(payWith) ? "unknown" : payWith.Trim().ToLowerInvariant();
        Design($"clan_donation:donate:{asset}:{means}");
        // Only these two means count as spending. Gems need a cost above zero, while a ticket
        // always counts as one of the donated asset; anything else leaves just the report above.
        if (means == "gem" && gemCost > 0)
            LogSpendForFeature("gem", gemCost, $"ClanDonation_{asset}");
        else if (means == "ticket")
            LogSpendForTicket(asset, 1, $"ClanDonation_{asset}");
    }

    public void LogClanDonationCollect(DonationAssetType assetType, int amount)
    {
        var asset = DonationAssetTypeUtil.ToServerId(assetType);
        // A collection counts as at least one, so an amount of 0 or -3 is reported as 1, here and
        // in the reward.
        var collected = Math.Max(1, amount);
        Design($"clan_donation:collect:{asset}", collected);
        LogReward(asset, collected, "ClanDonation");
    }

    public void LogClickOnAds(string adNetwork)
    {
        Design($"ads:click{adNetwork}");
        Attribution(TOKEN_AD_CLICK, ("network", adNetwork));
    }

    public void LogCompleteAds(string adNetwork)
    {
        Design($"ads:complete{adNetwork}");
        Attribution(TOKEN_AD_COMPLETE, ("network", adNetwork));
    }
}

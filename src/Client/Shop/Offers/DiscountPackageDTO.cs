namespace Brelta.Client;

/// <summary>A bundle that is on offer for a time.</summary>
public sealed class DiscountPackageDTO : StoreItemData
{
    public string? description, description_fa, description_en;

    /// <summary>How often one player may take it; no limit below 1.</summary>
    public int buyLimit;

    public bool isActive;

    /// <summary>The end of the offer, as a date and time.</summary>
    public string? deadlineHuman;

    public string? item_button_url, item_button_url_foreign;
    public string? item_background_url, item_background_url_foreign;
    public int timesBought;
    public int remainingBuys;
    public int order;
    public RewardOrder? rewardOrder;
    public RewardAndCosts? reward;

    public string LocalizedDescription => LocalizationManager.Pick(description_fa, description_en, description);

    public string LocalizedButtonUrl => LocalizationManager.PickUrl(item_button_url, item_button_url_foreign);

    public string LocalizedBackgroundUrl => LocalizationManager.PickUrl(item_background_url, item_background_url_foreign);
}

using System.Diagnostics.CodeAnalysis;
using System.Text.Json;

namespace Brelta.Client;

// The bundles that are on offer, with their pictures, and the operator's own ad.
public sealed partial class AllData
{
    readonly Dictionary<string, Picture> discountPackageSprites = [];
    List<DiscountPackageDTO>? discountPackages;
    int discountPackagesFetchedOn;
    AdsStorage? adsFetched;

    [Spare]
    public bool HasFetchedDiscountPackages => discountPackages is not null;

    [Spare]
    public void InvalidateDiscountPackagesCache() => discountPackages = null;

    /// <summary>The bundles on offer, which change by the day. A fetch that fails leaves what was kept, and the next call tries again.</summary>
    public async Task<List<DiscountPackageDTO>> FetchDiscountPackages(bool forceFetch = false, bool showLoading = true)
    {
        var today = GetCurrentDailyGiftPeriodStartYyyymmdd();
        if (!forceFetch && discountPackages is not null && discountPackagesFetchedOn == today)
            return discountPackages;
        var result = await WithLoading(LoadingSource.Daily, showLoading, handler.FetchDiscountPackages);
        if (result is not { Success: true, Data: { Length: > 0 } reply })
        {
            Log.Warning(nameof(AllData), $"FetchDiscountPackages failed — will retry on next call. success={result.Success} err={result.Error}");
            return discountPackages ?? [];
        }

        try
        {
            discountPackages = Loader.LoadDiscountPackages(reply);
            discountPackagesFetchedOn = today;
            return discountPackages;
        }
        catch (JsonException error)
        {
            Log.Warning(nameof(AllData), $"Failed to parse discount packages: {error.Message}");
            return [];
        }
    }

    [Spare]
    public void ApplyDiscountPackageRemainingBuys(int packageId, int remainingBuys)
    {
        if (packageId > 0)
            discountPackages?.Find(package => package.id == packageId)?.remainingBuys = remainingBuys;
    }

    /// <summary>Brings an offer that a screen holds up to date, and the home screen's buttons with it.</summary>
    [Spare]
    public async Task RefreshDiscountPackagesAfterPurchaseAsync(DiscountPackageDTO? bindTo)
    {
        var packages = await FetchDiscountPackages(forceFetch: true, showLoading: false);
        if (bindTo is not null && packages.Find(package => package.id == bindTo.id) is { } fresh)
        {
            bindTo.timesBought = fresh.timesBought;
            bindTo.remainingBuys = fresh.remainingBuys;
            bindTo.isActive = fresh.isActive;
            bindTo.buyLimit = fresh.buyLimit;
        }
        ClientCoordinator.Shown<HomePanel>()?.RefreshTournamentAndStoreDiscountButtons();
    }

    public bool TryGetDiscountPackageSprite(string? url, [NotNullWhen(true)] out Picture? sprite) => discountPackageSprites.TryGetValue(url ?? "", out sprite);

    public void SetDiscountPackageSprite(string? url, Picture? sprite)
    {
        if (!string.IsNullOrEmpty(url) && sprite is not null)
            discountPackageSprites[url] = sprite;
    }

    /// <summary>Null when there is no ad or it can't be had; then the next call asks again.</summary>
    public async Task<AdsStorage?> FetchAds() => adsFetched ??= Loader.LoadAdsFeched((await WithLoading(LoadingSource.Daily, showLoading: true, handler.FetchAdPlay)).Data);
}

/*
 * Fills the row of offers with the operator's ad and the discount packages. Packages are fetched
 * first and handed to ShowOffers, which rebuilds their buttons, so the old ones stay up while the
 * answer is awaited.
 */
namespace Brelta.Client;

// The row of offers between the two rails.
public sealed partial class HomePanel
{
    async Task SetupAdsPlayAsync()
    {
        adsPlayButton.Active = false;
        if (LocalizationManager.IsForeign || await Await(allData.FetchAds()) is not { isActive: true } ad)
            return;
        adsPlayButton.Active = true;
        adsPlayButton.Initialize(ad, async () => (await Open<AdsPlayPopup>())?.Initialize(ad));
    }

    /// <summary>Fetches those of the new day, unseen.</summary>
    public async Task RenewOffers()
    {
        if (IsReturningPlayer)
            ShowOffers(await Await(allData.FetchDiscountPackages(forceFetch: true, showLoading: false)));
    }

    /// <summary>
    /// Doesn't check IsReturningPlayer, as RenewOffers does;
    /// RefreshTournamentAndStoreDiscountButtons does so before it calls this.
    /// </summary>
    async Task SetupDiscountPackages() => ShowOffers(await Await(allData.FetchDiscountPackages()));

    void ShowOffers(List<DiscountPackageDTO> packages)
    {
        // The copy keeps the search from running over children that are being destroyed.
        foreach (var old in discountPackagesContent.FindAll<DiscountPackageButton>().ToArray())
            old.Destroy();
        foreach (var package in packages.Where(package => package is { isActive: true }).OrderBy(package => package.order))
            discountPackagesContent.Add(new DiscountPackageButton()).Initialize(package, () => PackageDiscountPopup.Open(package));
    }
}

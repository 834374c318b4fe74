/*
 * Checks what depends on the region of the account besides the texts: the names of places on the
 * board and which cosmetics are offered. A test sets the region through LocalizationManager first,
 * because the code it then calls takes no language and reads the current one.
 */
namespace Brelta.Client.Tests.Localization;

public sealed class RegionTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    /// <summary>
    /// Abroad, a given English name wins over the known one, as "Old Tehran" shows. Without it, the
    /// Persian name is looked up regardless of double spaces or a zero-width non-joiner, then comes
    /// the legacy name, and tile 11 alone is enough for Tehran. In Persian, a legacy name in
    /// Persian script goes before the English one.
    /// </summary>
    [Theory]
    [InlineData("en", null, null, null, "11", "Tehran")]
    [InlineData("en", "بندر  عباس", " ", null, "x", "Bandar Abbas")]
    [InlineData("en", "بندر\u200Cعباس", null, null, null, "Bandar Abbas")]
    [InlineData("en", "ناکجا", null, "Nowhere", null, "Nowhere")]
    [InlineData("en", "تهران", "Old Tehran", null, "11", "Old Tehran")]
    [InlineData("en", null, null, null, null, "")]
    [InlineData("fa", null, " Terminal 2 ", null, "11", "Terminal ۲")]
    [InlineData("fa", null, "Tehran", "تهران", "11", "تهران")]
    public void PlacesHaveANameInEitherLanguage(string region, string? fa, string? en, string? legacy, string? tile, string expected)
    {
        LocalizationManager.SyncAccountRegionFromPlayerMeta(region);
        Assert.Equal(expected, BoardPlaceNames.Pick(fa, en, legacy, tile));
    }

    [Fact]
    public void OnlyPlayersAbroadMissWhatIsMarked()
    {
        foreach (var region in new[] { "fa", "en" })
        {
            LocalizationManager.SyncAccountRegionFromPlayerMeta(region);
            // Only an explicit false withholds an item abroad; null, where nothing is marked,
            // leaves it available.
            Assert.Equal(region == "fa", CosmeticForeignAvailability.IsAvailableForCurrentRegion(false));
            Assert.True(CosmeticForeignAvailability.IsAvailableForCurrentRegion(null));
        }

        Assert.False(CosmeticForeignAvailability.AppliesRestrictionKind(CosmeticItemKind.boards));
        Assert.True(CosmeticForeignAvailability.AppliesRestrictionKind(CosmeticItemKind.pawns));
    }
}

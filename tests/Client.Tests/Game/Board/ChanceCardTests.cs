/*
 * Checks that the cards' texts agree with their values and that a card sent by a server leads back
 * to its text in the catalogue, whether by id, by type and value, or by its Persian wording.
 */
namespace Brelta.Client.Tests.Game;

public sealed class ChanceCardTests : IDisposable
{
    readonly MatchFixture match = new(GameMode.OfflineBot);

    public void Dispose() => match.Dispose();

    [Fact]
    public void EveryCardHasATextThatNamesItsValue()
    {
        var texts = ChanceCardManager.Catalog.Select(card => LocalizationManager.GetForLanguage(card.Text, Language.Persian)).ToList();

        // Servers send the Persian text alone, and it must lead back to one card.
        Assert.Equal(texts.Count, texts.Distinct().Count());
        // Digits are converted first, because a text may write 60 as ۶۰ while the value prints in
        // Western digits.
        Assert.All(ChanceCardManager.Catalog, card => Assert.All([Language.Persian, Language.English], language =>
            Assert.Contains(card.Value.ToString(), LocalizationManager.ToWesternDigits(LocalizationManager.GetForLanguage(card.Text, language)))));
        // Some servers count the cards from 1.
        Assert.Equal(ChanceCardManager.Catalog[^1].Text, ChanceCardConfig.ResolveLocalizationKey(texts.Count, ChanceType.None, 0, null, null));
    }

    /// <summary>
    /// Id 0 is the first card. An id out of range falls back on type and value, but GetMoney 60
    /// alone gives null; the wording settles it, despite outer spaces or a no-break space.
    /// </summary>
    [Theory]
    [InlineData(0, ChanceType.None, 0, null, 0)]
    [InlineData(99, ChanceType.GiveMoney, 75, null, 34)]
    [InlineData(-1, ChanceType.GetMoney, 60, null, null)]
    [InlineData(-1, ChanceType.GetMoney, 60, " مسابقهٔ فوتبال رو بردی! ۶۰ دراوو بگیر. ", 16)]
    [InlineData(-1, ChanceType.GetMoney, 60, "مسابقهٔ فوتبال رو بردی! ۶۰\u00A0دراوو بگیر.", 16)]
    public void AServersCardFindsItsTextInTheCatalogue(int id, ChanceType type, int value, string? persian, int? card) =>
        Assert.Equal(card is null ? null : ChanceCardManager.Catalog[card.Value].Text, ChanceCardConfig.ResolveLocalizationKey(id, type, value, persian, null));
}

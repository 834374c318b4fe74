/*
 * Checks which picture LocalizationManager returns for a key, and how it derives the key of a
 * tutorial step from the name of a picture.
 */
namespace Brelta.Client.Tests.Localization;

public sealed class SpriteTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    [Fact]
    public void APictureIsFoundInItsOwnTableOnlyAndTheLogoAlways()
    {
        // No region is set here, and the keys lead to the pictures ending in "-fa". A key asked of
        // the wrong table, or one that is unknown, gives null instead of throwing.
        Assert.All(LocalizationManager.UiMedalMonthlyClanKeys, key => Assert.Same(host.Content.Picture($"{key}-fa"), LocalizationManager.GetUiSprite(key)));
        Assert.Null(LocalizationManager.GetSprite(LocalizationManager.UiGameOverWinnerKey));
        Assert.Null(LocalizationManager.GetUiSprite("coin"));
        Assert.Null(LocalizationManager.GetUiSprite("ui.nothing"));
        Assert.NotNull(LocalizationManager.GetUiSprite(LocalizationManager.UiHomeLogoKey));
    }

    /// <summary>
    /// The number has to follow the word directly or after a space, so "Tutorial_2" has none. In
    /// "tutorial 3_0" the 3 counts and the rest is ignored. Steps 0 and 7 lie outside the range and
    /// give null, as does a missing name.
    /// </summary>
    [Theory]
    [InlineData("tutorial 3_0", "ui.tutorial.step_3")]
    [InlineData("Tutor6", "ui.tutorial.step_6")]
    [InlineData("Tutorial7", null)]
    [InlineData("Tutorial0", null)]
    [InlineData("Tutorial_2", null)]
    [InlineData(null, null)]
    public void APictureOfTheTutorialIsKnownByItsNumber(string? name, string? key) =>
        Assert.Equal(key, LocalizationManager.TryGetTutorialStepSpriteKey(name));
}

/*
 * Checks how levels noted for later become one celebration. ScheduleLevelUpPopup leaves a note in
 * the preferences, and StartCheking on the LevelUpChecker node turns it into a popup that closes
 * by itself.
 */
namespace Brelta.Client.Tests.Home;

public sealed class LevelUpTests() : ScreenFixture("Home")
{
    [Fact]
    public void LevelsReachedElsewhereAreCelebratedOnceAtHome()
    {
        Game.Scenes.Root!.Add(new LevelUpChecker());
        LevelUpChecker.ScheduleLevelUpPopup(4);
        LevelUpChecker.ScheduleLevelUpPopup(5);
        // Of 4, 5 and 0 the 5 must remain: a higher level replaces a lower one, and 0 replaces
        // nothing.
        LevelUpChecker.ScheduleLevelUpPopup(0);
        Finish(Coordinator.OpenPanel<HomePanel>());
        LevelUpChecker.Instance!.StartCheking();
        Game.Play(0.4);

        var popup = ClientCoordinator.Shown<LevelupPopup>()!;
        Assert.Contains(popup.FindAll<TextPrefab>(), text => text.GetText() == LocalizationManager.FormatNumber(5));
        // The note is gone while the popup is still up, so the same level cannot be celebrated
        // twice.
        Assert.False(LevelUpChecker.HasPendingLevelUpPopup());
        Game.Play(2.5);
        Assert.False(popup.IsAlive());
        Assert.Single(Game.Audio.Played, "LevelUp");
    }

    [Fact]
    public void ADamagedNoteIsThrownAway()
    {
        // A note that is not a number has to be removed without a popup, or it would be met again
        // at every check.
        Preferences.Current.Set(LevelUpChecker.RewardDataPlayerPrefsKey, "five");
        Game.Scenes.Root!.Add(new LevelUpChecker()).StartCheking();
        Game.Play(1);
        Assert.False(LevelUpChecker.HasPendingLevelUpPopup());
        Assert.False(Coordinator.IsOpenPopup<LevelupPopup>().IsOpen);
    }
}

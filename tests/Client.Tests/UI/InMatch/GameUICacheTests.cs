/*
 * Covers how long a match popup lives and who holds it: the cache, the scene, or nobody once the
 * match is left. Popups are asked for through GameUICache, opened and closed on the instance, and
 * then looked up again to see whether it is the same one. The small classes differ in the one
 * setting that matters: nothing special, kept after closing, or opening by itself. Waiting is done
 * in played time, so the tests depend on the lengths of the delays.
 */
namespace Brelta.Client.Tests.UI;

public sealed class GameUICacheTests() : ScreenFixture("Game")
{
    class Question : GameUIPopup;

    class Kept : GameUIPopup
    {
        public override bool KeepCachedWhenClosed => true;
    }

    class Announcement : GameUIPopup
    {
        public Announcement()
        {
            openOnStart = true;
            openOnStartDelaySeconds = 0.5f;
        }
    }

    [Fact]
    public void APopupIsMadeHiddenOpensInItsLayerAndIsGoneAfterClosing()
    {
        var question = GameUICache.GetOrLoadSync<Question>()!;
        Assert.False(question.Active);
        Assert.Same(question, GameUICache.GetOrLoadSync<Question>());

        question.Open();
        Assert.True(question.ActiveInTree);
        Assert.Equal("UICanvas", question.Parent!.Name);
        question.Close();
        // The two waits enclose the end of the closing: still visible at 0.1 seconds, destroyed at
        // 0.3.
        Game.Play(0.1);
        Assert.True(question.ActiveInTree);
        Game.Play(0.2);
        Assert.True(question.IsDestroyed);
        Assert.False(GameUICache.TryGet<Question>(out _));
    }

    [Fact]
    public void OpeningAgainWhileItClosesKeepsIt()
    {
        var question = GameUICache.GetOrLoadSync<Question>()!;
        question.Open();
        question.Close();
        Game.Play(0.1);
        // The popup is opened again at 0.1 seconds, before the closing has ended, and this must
        // call off the pending destruction.
        question.Open();
        Game.Play(1);
        Assert.True(question is { IsOpen: true, ActiveInTree: true });
    }

    [Fact]
    public void AKeptPopupWaitsHiddenUntilTheMatchIsLeft()
    {
        var kept = GameUICache.GetOrLoadSync<Kept>()!;
        kept.Open();
        kept.Close();
        Game.Play(1);
        // Getting the same instance a second after closing shows that it was hidden and not made
        // anew.
        Assert.Same(kept, GameUICache.GetOrLoadSync<Kept>());

        // Announcing the unload comes first. ReleaseAll then destroys even kept popups, and
        // requests give null until the next match scene.
        GameUICache.BeginSceneUnload();
        GameUICache.ReleaseAll();
        Assert.True(kept.IsDestroyed);
        Assert.Null(GameUICache.GetOrLoadSync<Kept>());

        GoTo("Home");
        GoTo("Game");
        Assert.NotNull(GameUICache.GetOrLoadSync<Kept>());
    }

    [Fact]
    public void WhoeverCannotWaitGetsASlowPopupTheNextTime()
    {
        var gate = HoldBack<Question>();
        // Null here means not yet: the popup is held back, and a caller that can't wait has to ask
        // again.
        Assert.Null(GameUICache.GetOrLoadSync<Question>());
        var waiting = GameUICache.GetOrLoadAsync<Question>();
        gate.SetResult();

        Assert.Same(Finish(waiting), GameUICache.GetOrLoadSync<Question>());
        // Two requests were made while the gate was shut, and they must not lead to two popups.
        Assert.Single(Game.Scenes.Root!.FindAll<Question>());
    }

    [Fact]
    public void APopupThatArrivesAfterTheMatchWasLeftIsThrownAway()
    {
        var gate = HoldBack<Question>();
        var late = GameUICache.GetOrLoadAsync<Question>();
        GameUICache.BeginSceneUnload();
        // The gate opens only after the unload was announced, so the finished popup has no match
        // to go to and is dropped.
        gate.SetResult();
        Assert.Null(Finish(late));
        Assert.Empty(Game.Scenes.Root!.FindAll<Question>());
    }

    [Fact]
    public void APopupOfTheSceneIsAdoptedAndSurvivesItsClosing()
    {
        var placed = Game.Scenes.Root!.Add(new Question());
        // The cache finds the popup that already stands in the scene instead of making another.
        Assert.Same(placed, GameUICache.GetOrLoadSync<Question>());
        placed.Open();
        placed.Close();
        Game.Play(1);
        Assert.False(placed.IsDestroyed || placed.Active);
        Assert.Same(placed, GameUICache.GetOrLoadSync<Question>());
    }

    [Fact]
    public void APopupCanOpenByItselfEvenWhileTheGameIsFrozen()
    {
        // The opening delay must not depend on the game's clock, which stands still here. It is
        // 0.5 seconds, so the checks at 0.4 and 0.6 lie on either side.
        Game.Clock.Scale = 0;
        var announcement = Game.Scenes.Root!.Add(new Announcement());
        Game.Play(0.4);
        Assert.False(announcement.IsOpen);
        Game.Play(0.2);
        Assert.True(announcement.IsOpen);

        announcement.Close();
        Game.Play(1);
        // The automatic opening happens once; being active again is not a new start.
        announcement.Active = true;
        Game.Play(1);
        Assert.False(announcement.IsOpen);
    }
}

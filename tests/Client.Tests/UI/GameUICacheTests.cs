/*
 * Follows in-match popups through the cache that makes them: hidden at first, shown in a layer
 * when opened, then destroyed or kept after closing. The base constructor loads the match scene,
 * and the tests move time on with Game.Play to land before or after a delayed step. HoldBack keeps
 * a popup from being made until its gate is completed, which lets a test act in the middle of a
 * load.
 */
namespace Brelta.Client.Tests;

public class GameUICacheTests() : ScreenFixture("Game")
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
    public void A_popup_is_made_hidden_opens_in_its_layer_and_is_gone_after_closing()
    {
        var question = GameUICache.GetOrLoadSync<Question>()!;
        Assert.False(question.Active);
        Assert.Same(question, GameUICache.GetOrLoadSync<Question>());

        question.Open();
        Assert.Equal((true, "UICanvas"), (question.ActiveInTree, question.Parent!.Name));
        question.Close();
        // Closing takes between 0.1 and 0.3 seconds: after 0.1 the popup is still on view, after
        // 0.3 in total it is destroyed and out of the cache.
        Game.Play(0.1);
        Assert.True(question.ActiveInTree);
        Game.Play(0.2);
        Assert.True(question.IsDestroyed);
        Assert.False(GameUICache.TryGet<Question>(out _));
    }

    [Fact]
    public void Opening_again_while_it_closes_keeps_it()
    {
        var question = GameUICache.GetOrLoadSync<Question>()!;
        question.Open();
        question.Close();
        Game.Play(0.1);
        question.Open();
        // One second is well past the end of a normal closing, so a destruction left over from the
        // first Close would show here.
        Game.Play(1);
        Assert.True(question is { IsOpen: true, ActiveInTree: true });
    }

    [Fact]
    public void A_kept_popup_waits_hidden_until_the_match_is_left()
    {
        var kept = GameUICache.GetOrLoadSync<Kept>()!;
        kept.Open();
        kept.Close();
        Game.Play(1);
        Assert.Same(kept, GameUICache.GetOrLoadSync<Kept>());

        // From here on the cache answers null, even for a class it kept, until another match scene
        // has been loaded.
        GameUICache.BeginSceneUnload();
        GameUICache.ReleaseAll();
        Assert.True(kept.IsDestroyed);
        Assert.Null(GameUICache.GetOrLoadSync<Kept>());

        GoTo("Home");
        GoTo("Game");
        Assert.NotNull(GameUICache.GetOrLoadSync<Kept>());
    }

    [Fact]
    public void Whoever_cannot_wait_gets_a_slow_popup_the_next_time()
    {
        // The gate has to be in place before the first request, or the popup would be made at
        // once. The request that gets null still leaves one popup at the end, shared with the
        // request that waits.
        var gate = HoldBack<Question>();
        Assert.Null(GameUICache.GetOrLoadSync<Question>());
        var waiting = GameUICache.GetOrLoadAsync<Question>();
        gate.SetResult();

        Assert.Same(Finish(waiting), GameUICache.GetOrLoadSync<Question>());
        Assert.Single(Game.Scenes.Root!.FindAll<Question>());
    }

    [Fact]
    public void A_popup_that_arrives_after_the_match_was_left_is_thrown_away()
    {
        var gate = HoldBack<Question>();
        var late = GameUICache.GetOrLoadAsync<Question>();
        // The unload begins while the popup is still held back, so its late arrival must give null
        // and leave nothing in the scene.
        GameUICache.BeginSceneUnload();
        gate.SetResult();
        Assert.Null(Finish(late));
        Assert.Empty(Game.Scenes.Root!.FindAll<Question>());
    }

    [Fact]
    public void A_popup_of_the_scene_is_adopted_and_survives_its_closing()
    {
        var placed = Game.Scenes.Root!.Add(new Question());
        Assert.Same(placed, GameUICache.GetOrLoadSync<Question>());
        placed.Open();
        placed.Close();
        Game.Play(1);
        // A popup that the scene brought along is merely hidden on closing, where one made by the
        // cache would be destroyed.
        Assert.False(placed.IsDestroyed || placed.Active);
        Assert.Same(placed, GameUICache.GetOrLoadSync<Question>());
    }

    [Fact]
    public void A_popup_can_open_by_itself_even_while_the_game_is_frozen()
    {
        // A scale of zero stops the game's clock, yet the delay of 0.5 seconds runs on: closed
        // after 0.4, open after 0.6.
        Game.Clock.Scale = 0;
        var announcement = Game.Scenes.Root!.Add(new Announcement());
        Game.Play(0.4);
        Assert.False(announcement.IsOpen);
        Game.Play(0.2);
        Assert.True(announcement.IsOpen);

        announcement.Close();
        Game.Play(1);
        // Switching the node on again doesn't start the delayed opening a second time.
        announcement.Active = true;
        Game.Play(1);
        Assert.False(announcement.IsOpen);
    }
}

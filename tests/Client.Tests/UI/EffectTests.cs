/*
 * Checks the effects that move, scale, fill and fade a node, and the animations that bring parts
 * of the screen in and out. A test attaches an effect to a shared node, starts it, plays game time
 * to a chosen moment and compares the node's values with where it should be. Many checks interrupt
 * or repeat an effect, because it must keep to its own start and end whatever state it is caught
 * in.
 */
using System.Numerics;

namespace Brelta.Client.Tests;

public class EffectTests() : ScreenFixture("Game")
{
    readonly Node mark = new();

    T Attach<T>(T effect) where T : EffectBase
    {
        // Set before the node joins the scene, so the effect starts only when a test calls
        // PlayEffect.
        effect.playOnAwake = false;
        mark.Add(effect);
        Game.Scenes.Root!.Add(mark);
        return effect;
    }

    [Fact]
    public void A_move_knows_its_two_places_whatever_happens_in_between()
    {
        var move = Attach(new MoveEffect { targetPosition = new Vector2(0, 100), useRelativePosition = true });
        var stopped = false;
        // Stopping an effect that was never played still has to call back, and at once.
        move.StopEffect(onComplete: () => stopped = true);
        Assert.True(stopped);
        Assert.False(move.IsVisuallyOwned);

        move.PlayEffect();
        Game.Play(0.5);
        // Starting again halfway must not take the current place as the new origin. The end is
        // 100, not 100 further on from there.
        move.PlayEffect();
        Game.Play(1.1);
        Assert.Equal(100, mark.Offset.Y, 0.01f);
        Assert.True(move.IsVisuallyOwned);

        move.StopEffect();
        Game.Play(0.55);
        Assert.Equal(0, mark.Offset.Y, 0.01f);
        // Jumps to the end place without playing any time.
        move.EnsureAtOwnedState();
        Assert.Equal(100, mark.Offset.Y, 0.01f);
    }

    [Fact]
    public void A_swelling_never_adds_up_and_goes_on_while_the_game_is_frozen()
    {
        Game.Clock.Scale = 0;
        var scale = Attach(new ScaleEffect());
        var ended = 0;
        scale.PlayEffect(onComplete: () => ended++);
        Game.Play(0.5);
        scale.PlayEffect(onComplete: () => ended++);
        Game.Play(1.1);
        // The second start replaces the first, so only one callback has come and the scale is 1.2,
        // not 1.2 times what was reached before.
        Assert.Equal((1.2f, 1), (mark.Scale.X, ended));

        scale.loopEffect = true;
        scale.PlayEffect(onComplete: () => ended++);
        Game.Play(3);
        scale.StopEffect(onComplete: () => ended += 10);
        // A loop does not call its own callback. The stop adds 10 to the earlier 1, which gives
        // 11.
        Assert.Equal((1, 11), (mark.Scale.X, ended));
    }

    [Fact]
    public void A_paused_filling_goes_on_from_where_it_was()
    {
        // Starts outside the range from 0 to 1, so a fill that never reports cannot pass for a
        // real value.
        var share = -1f;
        var fill = Attach(new FillEffect { Fill = value => share = value, Duration = 2, startFillAmount = 1, endFillAmount = 0 });
        fill.PlayEffect();
        Game.Play(1);
        fill.PauseEffect();
        Game.Play(5);
        // Half of the two seconds has run, so the share is 0.5, and the five paused seconds change
        // nothing. Another half second brings it to 0.25.
        Assert.Equal(0.5f, share, 0.02f);
        fill.ResumeEffect();
        Game.Play(0.5);
        Assert.Equal(0.25f, share, 0.02f);
        fill.StopEffect();
        Assert.Equal(1, share);
    }

    [Fact]
    public void A_fade_returns_to_the_transparency_it_found()
    {
        mark.Alpha = 0.4f;
        var fade = Attach(new FadeEffect());
        fade.PlayEffect();
        Game.Play(1.1);
        Assert.Equal(1, mark.Alpha);
        // Stopping has to lead back to the 0.4 found at the start, not to fully transparent.
        fade.StopEffect();
        Game.Play(1.1);
        Assert.Equal(0.4f, mark.Alpha, 0.001f);
    }

    [Fact]
    public void A_screen_part_pops_up_and_shrinks_away_and_a_group_ends_with_its_last()
    {
        var card = Game.Scenes.Root!.Add(new Node());
        var quick = card.Add(new UIAnimation());
        var slow = Attach2(new UIAnimation());
        slow.SetEnterDelay(0.5);
        var group = new UIAnimationSequence { animations = [quick, slow], animationsExit = [quick] };

        var playing = group.Play();
        // The card must be hidden as soon as the group starts, or it would flash at full size
        // first.
        Assert.Equal(0, card.Scale.X);
        Game.Play(0.6);
        // The quick part is done by 0.6 seconds, but the slow one began only at 0.5, so the task
        // of the group is still open until the second wait.
        Assert.Equal((1, false), (card.Scale.X, playing.IsCompleted));
        Game.Play(0.6);
        Assert.True(playing.IsCompletedSuccessfully);

        // The way out has its own list, here with the quick part alone.
        group.Exit();
        Game.Play(0.5);
        Assert.Equal(0, card.Scale.X);
    }

    UIAnimation Attach2(UIAnimation animation)
    {
        Game.Scenes.Root!.Add(mark);
        return mark.Add(animation);
    }
}

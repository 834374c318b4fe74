/*
 * Plays visual effects on a node and checks where they leave its offset, scale, transparency or
 * fill. Attach puts the effect under the shared node mark and mark into the scene; the test then
 * starts it and advances the time by hand. Waits of 1.1 s are meant to outlast an effect, shorter
 * ones to catch it on its way.
 */
using System.Numerics;

namespace Brelta.Client.Tests.UI;

public sealed class EffectTests() : ScreenFixture("Game")
{
    readonly Node mark = new();

    T Attach<T>(T effect) where T : EffectBase
    {
        // Has to be off before the effect enters the scene, so that nothing runs until the test
        // calls PlayEffect.
        effect.playOnAwake = false;
        mark.Add(effect);
        Game.Scenes.Root!.Add(mark);
        return effect;
    }

    [Fact]
    public void AMoveKnowsItsTwoPlacesWhateverHappensInBetween()
    {
        var move = Attach(new MoveEffect { targetPosition = new Vector2(0, 100), useRelativePosition = true });
        var stopped = false;
        // Stopping an effect that never played still calls back, and does so at once.
        move.StopEffect(onComplete: () => stopped = true);
        Assert.True(stopped);
        Assert.False(move.IsVisuallyOwned);

        move.PlayEffect();
        Game.Play(0.5);
        // Restarts on the way. The target is relative, so counting from the present place would
        // end beyond 100; the first starting place must be kept.
        move.PlayEffect();
        Game.Play(1.1);
        Assert.Equal(100, mark.Offset.Y, 0.01f);
        Assert.True(move.IsVisuallyOwned);

        move.StopEffect();
        Game.Play(0.55);
        Assert.Equal(0, mark.Offset.Y, 0.01f);
        // Puts the node at its target without any time passing.
        move.EnsureAtOwnedState();
        Assert.Equal(100, mark.Offset.Y, 0.01f);
    }

    [Fact]
    public void ASwellingNeverAddsUpAndGoesOnWhileTheGameIsFrozen()
    {
        // Freezes game time, so the effect can only advance on real time.
        Game.Clock.Scale = 0;
        var scale = Attach(new ScaleEffect());
        var ended = 0;
        scale.PlayEffect(onComplete: () => ended++);
        Game.Play(0.5);
        // Replaces the running play together with its callback, so ended becomes 1 and not 2.
        scale.PlayEffect(onComplete: () => ended++);
        Game.Play(1.1);
        Assert.Equal(1.2f, mark.Scale.X);
        Assert.Equal(1, ended);

        scale.loopEffect = true;
        // A looping play does not report an end; only the stop adds its 10, giving 11.
        scale.PlayEffect(onComplete: () => ended++);
        Game.Play(3);
        scale.StopEffect(onComplete: () => ended += 10);
        Assert.Equal(1, mark.Scale.X);
        Assert.Equal(11, ended);
    }

    [Fact]
    public void APausedFillingGoesOnFromWhereItWas()
    {
        var share = -1f;
        // Runs from 1 to 0 in 2 s: 0.5 after one second, unchanged by the pause, and 0.25 after
        // 1.5 s of playing. Stopping returns to the start value 1.
        var fill = Attach(new FillEffect { Fill = value => share = value, Duration = 2, startFillAmount = 1, endFillAmount = 0 });
        fill.PlayEffect();
        Game.Play(1);
        fill.PauseEffect();
        Game.Play(5);
        Assert.Equal(0.5f, share, 0.02f);
        fill.ResumeEffect();
        Game.Play(0.5);
        Assert.Equal(0.25f, share, 0.02f);
        fill.StopEffect();
        Assert.Equal(1, share);
    }

    [Fact]
    public void AFadeReturnsToTheTransparencyItFound()
    {
        mark.Alpha = 0.4f;
        var fade = Attach(new FadeEffect());
        fade.PlayEffect();
        Game.Play(1.1);
        Assert.Equal(1, mark.Alpha);
        fade.StopEffect();
        Game.Play(1.1);
        Assert.Equal(0.4f, mark.Alpha, 0.001f);
    }

    [Fact]
    public void AScreenPartPopsUpAndShrinksAwayAndAGroupEndsWithItsLast()
    {
        var card = Game.Scenes.Root!.Add(new Node());
        var quick = card.Add(new UIAnimation());
        var slow = Game.Scenes.Root.Add(mark).Add(new UIAnimation());
        // The slow part begins at 0.5 s, so at 0.6 s the quick one is done while the group still
        // plays.
        slow.SetEnterDelay(0.5);
        var group = new UIAnimationSequence { animations = [quick, slow], animationsExit = [quick] };

        var playing = group.Play();
        Assert.Equal(0, card.Scale.X);
        Game.Play(0.6);
        Assert.Equal(1, card.Scale.X);
        Assert.False(playing.IsCompleted);
        Game.Play(0.6);
        Assert.True(playing.IsCompletedSuccessfully);

        group.Exit();
        Game.Play(0.5);
        Assert.Equal(0, card.Scale.X);
    }
}

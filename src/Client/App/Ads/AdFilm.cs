/*
 * Plays a nine-second scripted scene in a popup and grants a reward when its countdown runs out.
 * PlayOpenAnimation starts the countdown and queues the scenes Roll, Draw, Build and Win. ShowTime
 * follows the countdown and, at zero, swaps the ring and caption for the gift button and calls
 * Rewarded. Closing the popup completes Closed, whether or not the countdown got that far, so a
 * caller sets Rewarded right after opening and then awaits Closed, as HouseAds does.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>A short film about the game itself: roll, draw, build, win. Whoever stays to its end is rewarded.</summary>
public sealed class AdFilm : Popup
{
    /// <summary>
    /// Seconds that the countdown runs. The scenes start at fixed times, the last at 6.8, so a
    /// change here has to be matched in PlayOpenAnimation.
    /// </summary>
    const int Length = 9;

    readonly TaskCompletionSource closed = new();
    readonly TextPrefab caption = new(fontSize: 76) { Color = Look.Cream, Weight = Weight.Bold, Align = TextAlign.Center, Wrap = true };
    readonly GameLogo logo = new() { Place = Place.Anchored(0.5f, 0.16f, 900, 220), Alpha = 0 };
    readonly Image die = new("die") { Place = Place.Anchored(0.5f, 0.46f, 480, 480) };
    readonly NewHorizontalLayoutGroup hand = new()
    {
        spacing = 100,
        depthFactor = 0.2f,
        tiltFactor = 0.07f,
        timeMove = 0.3f,
        Place = Place.Anchored(0.5f, 0.46f, 900, 600),
        Scale = new(1.4f),
    };

    readonly Village village = new() { Place = Place.Anchored(0.5f, 0.47f, 980, 760), Active = false };
    readonly Particles coins = new(ParticleKind.Rain, "coin") { ParticleSize = 90 };
    readonly Ring ring = new() { Width = 92, Height = 92, Rail = Look.Glass };
    readonly TextPrefab seconds = new(fontSize: Look.Heading) { Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center };
    readonly TextPrefab promise = new("ad.gift_at_end", Look.Body) { Color = Color.White, Grow = 1 };
    readonly Button takeButton = new("ad.take_gift", Tone.Green, "gift", ButtonSize.Large) { Place = Place.Bottom(188, sides: 140, y: 150), Active = false };

    public AdFilm()
    {
        closeButton = new IconButton("icon-close", Tone.White, 92);
        // In front of the reward's chest, which may open while the film still runs.
        Layer = 1;
        // Only closes the popup: the reward was already given when the countdown ended, so closing
        // by the other button at that point loses nothing.
        takeButton.Pressed = ClosePopup;
        ring.Add(seconds);
        caption.Place = new Place(new Extent(0, 80, 1, -80), new Extent(0.72f, 0, 0.72f, 240));
        Add(
            new Background(Background.Home) { Blocks = true },
            village, die, hand, caption, logo, coins, takeButton,
            new Row { Place = Place.Top(120, sides: 40, y: 40), Gap = 24, Children = [ring, promise, closeButton] });
    }

    /// <summary>Called when the player has seen the film to its end.</summary>
    public Action? Rewarded { get; set; }

    public Task Closed => closed.Task;

    protected override void PlayOpenAnimation()
    {
        // The value is the share of time left, from 1 down to 0. Countdown and scenes all run on
        // real time, which keeps them in step with each other.
        Tween.Value(this, 1, 0, Length, ShowTime, Ease.Linear).OnRealTime();
        Roll();
        After(2.2, Draw, ClockKind.Real);
        After(4.4, Build, ClockKind.Real);
        After(6.8, Win, ClockKind.Real);
    }

    void Roll()
    {
        Say("ad.roll");
        die.Offset = new Vector2(0, -1200);
        die.Turn = -300;
        die.TurnTo(0, 1.1).OnRealTime();
        die.MoveTo(Vector2.Zero, 1.1, Ease.OutBounce).OnRealTime();
        AudioManager.Play("Dice");
    }

    void Draw()
    {
        Say("ad.draw");
        die.ScaleTo(0, 0.25, Ease.InBack).OnRealTime();
        foreach (var (index, picture) in new[] { "money-bag", "key", "rocket", "ticket", "gem" }.Index())
        {
            // The five cards come 0.2, 0.45, 0.7, 0.95 and 1.2 seconds after Draw begins. The last
            // is thus added 3.4 seconds into the film, a second before Build shrinks the hand.
            After(0.2 + index * 0.25, () =>
            {
                hand.Add(new Card(new Image(picture)) { Width = 240, Height = 330 });
                AudioManager.Play("Swipe");
            }, ClockKind.Real);
        }
    }

    void Build()
    {
        Say("ad.build");
        hand.ScaleTo(0, 0.25, Ease.InBack).OnRealTime();
        village.Active = true;
        village.Arrive();
    }

    void Win()
    {
        Say("ad.win");
        coins.Play();
        logo.Alpha = 1;
        logo.Scale = Vector2.Zero;
        logo.ScaleTo(1, 0.5, Ease.OutBack).OnRealTime();
        AudioManager.Play("Coin");
    }

    void Say(string key)
    {
        caption.SetLocalizedText(key);
        caption.Scale = new Vector2(0.7f);
        caption.ScaleTo(1, 0.35, Ease.OutBack).OnRealTime();
    }

    void ShowTime(float left)
    {
        ring.Value = left;
        // Rounding up shows a second until it is used up: with half the time left, 0.5 * 9 = 4.5
        // reads 5.
        seconds.SetText($"{MathF.Ceiling(left * Length)}");
        if (left > 0)
            return;
        promise.SetLocalizedText("ad.gift_is_yours");
        ring.Active = caption.Active = false;
        takeButton.Active = true;
        Rewarded?.Invoke();
    }

    public override void OnClose()
    {
        base.OnClose();
        // A repeated close does no harm here, where SetResult would throw the second time.
        closed.TrySetResult();
    }
}

/*
 * Draws one milestone as a reward card above a round marker, with an optional label below. The
 * reward bar fills the card and label itself and calls Show to set the marker's colour, its tick
 * and the card's fading. Pulse and StopPulse run apart from that, so Show neither starts nor ends
 * the pulsing.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>One milestone of a reward bar: a card to pick, its mark on the bar and its name.</summary>
public sealed class SafepointSlot : Node
{
    /// <summary>
    /// The heights belong together: the marker is 44 high around 182, so it ends at 204, which is
    /// PlainHeight, and the label starts 2 below that.
    /// </summary>
    public const float CardWidth = 112, MarkerMiddle = 182, PlainHeight = 204, LabelHeight = 38;

    public readonly RewardUI rewardPreview = new(CardWidth);
    public readonly Card slotButton;
    public readonly TextPrefab labelText = new(fontSize: Look.Tiny) { Color = Color.White, Align = TextAlign.Center, MinFontSize = 20, MaxLines = 1 };

    readonly Marker marker = new() { Place = Place.TopCenter(44, 44, y: MarkerMiddle - 22) };

    public SafepointSlot()
    {
        slotButton = new Card(rewardPreview) { Padding = 0, Radius = 15, Place = Place.TopCenter(CardWidth, rewardPreview.Height!.Value) };
        labelText.Place = Place.Top(LabelHeight, y: PlainHeight + 2);
        Add(marker, slotButton, labelText);
    }

    /// <summary>
    /// The tick's visibility is the only record of the claimed state, so hiding it for another
    /// reason would change this answer.
    /// </summary>
    public bool IsClaimed => marker.Tick.Active;

    public bool IsPulsing { get; private set; }

    public void Show(bool isReached, bool isClaimed)
    {
        marker.Tick.Active = isClaimed;
        rewardPreview.Alpha = isClaimed ? 0.55f : 1;
        marker.Color = isClaimed ? Look.Green
            : isReached ? Look.Gold
            : Look.DarkGrey;
    }

    public void Pulse(float size)
    {
        // Ends an earlier pulse and resets the scale, so that two tweens never work on the card at
        // once.
        StopPulse();
        slotButton.ScaleTo(size, 0.5, Ease.InOutSine).Repeat(how: Loop.Yoyo).Named(nameof(Pulse));
        IsPulsing = true;
    }

    public void StopPulse()
    {
        // The tween is found by the name that Pulse gave it, so both must use the same one. It can
        // be stopped at any size, hence the scale is set back to one.
        Host.Tweens.Kill(slotButton, nameof(Pulse));
        slotButton.Scale = Vector2.One;
        IsPulsing = false;
    }

    sealed class Marker : Node
    {
        public Marker() => Add(Tick);

        public Image Tick { get; } = new("icon-check") { Tint = Color.White, Place = Place.Fill(7), Active = false };

        public Color Color { get; set { field = value; Redraw(); } } = Look.DarkGrey;

        protected override void Draw(Painter painter)
        {
            painter.Circle(Size / 2, Size.X / 2, Color.White);
            // The inner circle's radius is 4 smaller, which leaves a white rim: 22 against 18 for
            // a marker of 44.
            painter.Circle(Size / 2, Size.X / 2 - 4, Color);
        }
    }
}

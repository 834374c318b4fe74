/*
 * Runs one sequence over three child nodes: the note, the stamp and the red fill. Play and
 * ShowPersistentDoubleRentIndicator both begin with HideAll and set stamp and fill anew, because
 * HideAll leaves their scale, turn and share as they were. The animation ends by calling the
 * method that shows the reminder alone, so both ways lead to the same picture.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// Announces on the bank that all rents count twice from now on: a note drops onto it, stamps it with a "×2" and leaves.
/// The stamp and the red bank stay as a reminder.
/// </summary>
public sealed class BankDoubleRentStickerPanel : Node
{
    const string MessageKey = "game.endgame_double_rent";
    const float ShakeDegrees = 8;
    const double PunchSeconds = 0.1;

    readonly Node sticker = new Note();
    readonly Node doubleIcon = new DoubleIcon();
    readonly BankFill bankFillImage = new();
    Sequence? playSequence;

    /// <summary>
    /// Counted upwards from the note's resting place; Play negates it, as Y grows downwards.
    /// </summary>
    public float startOffsetY = 900;
    public float dropDuration = 0.85f;
    public float delayAfterDropSeconds = 0.08f;
    public float iconPopDuration = 0.22f;
    public float iconShakeDuration = 0.25f;
    public float iconPunchScalePercent = 0.12f;
    public float delayAfterIconPopSeconds = 0.08f;
    public float holdBeforeExitSeconds = 0.35f;
    public float exitDuration = 0.55f;
    public float exitOffsetY = 900;
    public float fillDuration = 0.55f;

    public BankDoubleRentStickerPanel()
    {
        // Later children are drawn in front, so the fill must come first to stay behind note and
        // stamp.
        Add(bankFillImage, sticker, doubleIcon);
        HideAll();
    }

    public bool IsAnimating => playSequence is { IsRunning: true };

    public void Play(Action onComplete)
    {
        // Kills a sequence still under way, so a second call starts from the beginning.
        HideAll();
        Active = true;
        sticker.Active = true;
        sticker.Offset = new Vector2(0, -startOffsetY);
        // The stamp is active from the start and hidden only by its zero scale until it pops up.
        doubleIcon.Scale = Vector2.Zero;
        bankFillImage.Share = 0;
        // The stamp sounds 0.08 s after the note lands, at about 0.93 s. Both waits before the
        // exit add up to 0.43 s, and the bank fills while the note leaves.
        playSequence = new Sequence(this)
            .Add(sticker.MoveTo(Vector2.Zero, dropDuration, Ease.OutCubic))
            .Wait(delayAfterDropSeconds)
            .Call(() => AudioManager.Play("Stamp"))
            .Add(doubleIcon.ScaleTo(1, iconPopDuration, Ease.OutBack))
            .With(doubleIcon.PunchTurn(ShakeDegrees, iconShakeDuration, elasticity: 0.9f))
            .Add(doubleIcon.PunchScale(iconPunchScalePercent, PunchSeconds, elasticity: 0.9f))
            .Wait(delayAfterIconPopSeconds + holdBeforeExitSeconds)
            .Add(sticker.MoveTo(new Vector2(0, -exitOffsetY), exitDuration, Ease.InCubic))
            .With(Tween.Value(bankFillImage, 0, 1, fillDuration, share => bankFillImage.Share = share, Ease.OutCubic));
        playSequence.Then(ShowPersistentDoubleRentIndicator).Then(onComplete);
    }

    /// <summary>The reminder alone, for a match that is entered again.</summary>
    public void ShowPersistentDoubleRentIndicator()
    {
        HideAll();
        Active = true;
        doubleIcon.Scale = Vector2.One;
        // A sequence killed during the shake can leave the stamp tilted.
        doubleIcon.Turn = 0;
        bankFillImage.Share = 1;
    }

    public void HideAll()
    {
        playSequence?.Kill();
        // The note is switched off by itself too, so it stays hidden when the reminder activates
        // the panel again.
        Active = sticker.Active = false;
    }

    /// <summary>The paper with the news.</summary>
    sealed class Note : Node
    {
        public Note()
        {
            Place = Place.Center(430, 150, y: 44);
            Turn = -3;
            Add(new TextPrefab(MessageKey, Look.Body) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, Wrap = true, MinFontSize = Look.Tiny, LineHeight = 1.3f, Place = Place.Fill(28, 14) });
        }

        protected override void Draw(Painter painter)
        {
            painter.Shadow(Area.MovedBy(new(0, 10)), 30, 28, Look.Shadow);
            painter.Fill(Area, Tone.Red.Body, 30);
            painter.Outline(Area.Grown(-9), Color.White.Fade(0.7f), 4, 22);
        }

        protected override Rect DrawnArea => Area.Grown(42);
    }

    sealed class DoubleIcon : Node
    {
        public DoubleIcon()
        {
            Place = Place.TopEnd(78, 78, -40, -20);
            Add(new TextPrefab(fontSize: 42) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, Place = Place.Fill() }).SetText(LocalizationManager.GetFormatted("game.times", 2));
        }

        protected override void Draw(Painter painter)
        {
            painter.Circle(Size / 2 + new Vector2(0, 5), Size.X / 2, Look.Shadow);
            painter.Circle(Size / 2, Size.X / 2, Color.White);
            painter.Circle(Size / 2, Size.X / 2 - 5, Tone.Red.Body);
        }

        /// <summary>
        /// The shadow has the radius of the disc but lies 5 lower, so it reaches beyond the node's
        /// area.
        /// </summary>
        protected override Rect DrawnArea => Area.Grown(6);
    }

    /// <summary>Red that rises in the bank.</summary>
    sealed class BankFill : Node
    {
        /// <summary>
        /// Redraws on each change, which lets the tween animate it.
        /// </summary>
        public float Share { get; set { field = value; Redraw(); } }

        protected override void Draw(Painter painter)
        {
            // Clips from the bottom up: a share of 0.25 shows the lowest quarter. The picture
            // itself keeps its full size, so it is uncovered and not stretched.
            painter.Clip(Area with { Y = Size.Y * (1 - Share), Height = Size.Y * Share });
            painter.Picture(Host.Content.Picture("bank"), Area, Look.Red, alpha: 0.55f);
            painter.EndClip();
        }
    }
}

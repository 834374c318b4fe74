using System.Numerics;

namespace Brelta.Client;

/// <summary>The card comes from the deck on the board, turns over and grows. A redrawn one pushes the old one aside.</summary>
sealed class AnimationChanceCardPanel : Node
{
    public const float CardWidth = 640;
    public const float CardHeight = 800;
    const float DeckScale = ChanceCard.Width / CardWidth;

    public double duration = 0.28;

    static readonly Vector2 aside = new(210, 0);

    readonly Rays shine = new(Look.Gold.Fade(0.6f)) { Place = Place.Center(1100, 1100) };
    readonly Particles particles = new(ParticleKind.Shine) { Place = Place.Fill(-120), Colors = [Look.Gold, Color.White] };
    readonly ChanceCardFace oldCard = new();
    readonly ChanceCardFace card;
    Tween? steps;

    /// <param name="verdict">Is turned over with the card.</param>
    public AnimationChanceCardPanel(Verdict verdict)
    {
        card = new ChanceCardFace(verdict);
        Height = CardHeight;
        Direction = Direction.LeftToRight;
        Add(shine, oldCard, card, particles);
    }

    void ResetAnimation()
    {
        steps?.Kill();
        card.IsFaceUp = false;
        card.Scale = new Vector2(DeckScale);
        card.Offset = DeckPlace;
        shine.Scale = Vector2.Zero;
        oldCard.Active = false;
        oldCard.Offset = Vector2.Zero;
    }

    /// <summary>Where the deck lies on the board.</summary>
    Vector2 DeckPlace => GameManager.Instance?.boardManager?.chanceCardManager.chanceCard.Live() is { } deck ? card.OffsetAt(deck.ScreenRect.Center) : Vector2.Zero;

    public void SetupAnimation(ChanceCardConfig config, Action turned)
    {
        ResetAnimation();
        steps = TurnOver(new Sequence(this), config).Call(turned).OnRealTime();
    }

    public void ReDrawAnimationSetup(ChanceCardConfig config, Action turned)
    {
        var before = card.Config;
        ResetAnimation();
        oldCard.Config = before;
        oldCard.IsFaceUp = true;
        oldCard.Active = true;
        var shuffle = new Sequence(this).Add(card.MoveTo(-aside, duration)).With(oldCard.MoveTo(aside, duration)).Insert(0.3, oldCard.MoveTo(Vector2.Zero, duration));
        steps = TurnOver(shuffle, config).Call(() => oldCard.Active = false).Call(turned).OnRealTime();
    }

    /// <summary>A turning card is seen from its edge in the middle of the way.</summary>
    Sequence TurnOver(Sequence sequence, ChanceCardConfig config) => sequence
        .Add(card.ScaleTo(card.Scale with { X = 0 }, duration, Ease.InQuad))
        .Call(() =>
        {
            card.Config = config;
            card.IsFaceUp = true;
            // A bill is nothing to celebrate.
            shine.Active = config.ChanceType != ChanceType.GiveMoney;
            if (shine.Active)
                particles.Play();
        })
        .Add(card.ScaleTo(1, duration, Ease.OutBack))
        .With(card.MoveTo(Vector2.Zero, duration))
        .With(shine.ScaleTo(1, duration));
}

using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// The announcement itself: a ring and a caption appear, an arm brings the stamp down onto the tile, and where it hits,
/// the tile gets its sticker.
/// </summary>
public sealed class TileDiscountPanelAnimation : Node
{
    const double ringAppearDuration = 0.4;
    const double ringShakeDuration = 0.3;
    const float ringShakeStrength = 12;
    const double textSmashDuration = 0.35;
    const double armMoveDownDuration = 0.9;
    const double stampPunchDuration = 0.2;
    const float stampPunchScale = 1.15f;
    const double StampRestSeconds = 0.2;
    const double armRetreatDuration = 0.35;
    const double textRetreatDuration = 0.25;
    const double ringRetreatDuration = 0.25;
    const float retreatOffsetY = 400;
    const string armAppearSoundName = "armAppear";
    const string stampSoundName = "DiscountStamp";

    readonly Node seal = new() { Place = Place.Center(430, 430) };
    readonly StampRing ringTransform;
    readonly TextPrefab discountTextTransform;
    readonly StampArm armTransform;
    Tile? announced;

    public TileDiscountPanelAnimation()
    {
        Add(seal);
        ringTransform = seal.Add(new StampRing());
        discountTextTransform = seal.Add(new TextPrefab(fontSize: 80)
        {
            Place = Place.Center(270, 220),
            Wrap = true,
            LineHeight = 1.15f,
            Weight = Weight.Bold,
            Color = Color.White,
            Outline = Look.DarkRed,
            Align = TextAlign.Center,
            MinFontSize = 50,
        });
        armTransform = Add(new StampArm { Place = Place.Center(StampArm.ArmWidth, StampArm.ArmHeight) });
        HideAll();
    }

    /// <summary>The arm may be in another's hands.</summary>
    protected override void OnDestroyed() => armTransform.Destroy();

    void HideAll() => ringTransform.Active = discountTextTransform.Active = armTransform.Active = false;

    protected override void OnResized() => After(0, StandBesideOpenCard, ClockKind.Real);

    public void Play(Tile tile, Action onComplete) => Run(async () =>
    {
        announced = tile;
        await Announce(tile);
        HideAll();
        onComplete();
    });

    /// <summary>Moves the seal beside a card that lies open, and the arm behind it: on it, the discount would seem to be meant for that card.</summary>
    void StandBesideOpenCard()
    {
        seal.Offset = Vector2.Zero;
        var open = FindAbove<TileDiscountPanel>()?.Parent?.Children.OfType<GameUIPopup>().LastOrDefault(popup => popup.IsOpen && popup.Find<PopupFrame>() is not null);
        if (open?.Find<PopupFrame>() is not { Body: var body } frame)
            return;
        armTransform.MoveUnder(open.Parent!);
        armTransform.SiblingIndex = 0;
        // Its whole size, also while it is still popping up, with the picture on its upper edge.
        var card = Rect.Around(body.ScreenRect.Center, frame.Zoom * (body.Size + new Vector2(0, 2 * TilePopup.PictureAbove)));
        if (card.Meets(seal.ScreenRect))
            seal.Offset = WayOffBoard() ?? PopupFrame.WayClearOf(card, seal.ScreenRect, ScreenRect);
    }

    /// <summary>Beside the board, on the tile's side, the seal hangs on no other tile. An upright window has no room there.</summary>
    Vector2? WayOffBoard()
    {
        if (announced is not { boardManager.ScreenRect: var board })
            return null;
        var (left, right) = announced.ScreenRect.Center.X < board.Center.X ? (ScreenRect.X, board.X) : (board.Right, ScreenRect.Right);
        return right - left < seal.ScreenRect.Width ? null : new Vector2((left + right) / 2 - seal.ScreenRect.Center.X, 0);
    }

    async Task Announce(Tile tile)
    {
        StandBesideOpenCard();
        Show(ringTransform, 0);
        AudioManager.Play(armAppearSoundName);
        await ringTransform.ScaleTo(1, ringAppearDuration, Ease.OutBackBy(1.5f));
        await ringTransform.Shake(new Vector2(ringShakeStrength), ringShakeDuration, vibrato: 20);
        discountTextTransform.SetText(LocalizationManager.GetFormatted("game.tile_discount", tile.GetDiscountPercentage()));
        Show(discountTextTransform, 1.5f);
        await discountTextTransform.ScaleTo(1, textSmashDuration, Ease.OutBackBy(1.2f));

        Show(armTransform, 1);
        await MoveArm(tile, retreatOffsetY, 0, armMoveDownDuration, Ease.OutQuad);
        AudioManager.Play(stampSoundName);
        tile.ShowDiscountStickerNow();
        await armTransform.PunchScale(stampPunchScale - 1, stampPunchDuration, vibrato: 1, elasticity: 0.5f);
        await Seconds(StampRestSeconds);

        await MoveArm(tile, 0, retreatOffsetY, armRetreatDuration, Ease.InQuad);
        await discountTextTransform.ScaleTo(0, textRetreatDuration, Ease.InBack);
        await ringTransform.ScaleTo(0, ringRetreatDuration, Ease.InBack);
    }

    /// <summary>Aims anew all the way: the tile is elsewhere when the window takes another shape.</summary>
    /// <param name="from">How high the stamp is above the tile.</param>
    Tween MoveArm(Tile tile, float from, float to, double seconds, Ease ease)
    {
        Aim(from);
        return Tween.Value(armTransform, from, to, seconds, Aim, ease);

        // The stamp is the lower end of the arm.
        void Aim(float height) => armTransform.Offset = armTransform.OffsetAt(tile.ScreenRect.Center) - new Vector2(0, StampArm.ArmHeight / 2 + height);
    }

    static void Show(Node part, float scale)
    {
        part.Active = true;
        part.Scale = new Vector2(scale);
    }

    sealed class StampRing : Node
    {
        Shape star = new();

        protected override void OnResized() => star = Shape.Star(Size / 2, 20, Size.X / 2, Size.X * 0.43f);

        protected override void Draw(Painter painter)
        {
            var center = Size / 2;
            var radius = Size.X / 2;
            painter.Fill(star, new Brush(Color.Parse("#F87375"), Look.Red));
            painter.Ring(center, radius * 0.78f, Color.White.Fade(0.9f), 8);
            painter.Picture(Host.Content.Picture("icon-percent"), Rect.Around(center, new Vector2(radius)), Color.White.Fade(0.25f));
        }
    }

    sealed class StampArm : Node
    {
        public const float ArmWidth = 130;
        public const float ArmHeight = 400;

        /// <summary>The sleeve of the arm, which comes out of thin air: a whole one would reach across everything above the tile.</summary>
        static readonly Brush sleeve = new(Look.DarkBlue.Fade(0), Look.DarkBlue);
        static readonly Brush wood = new(Color.Parse("#C98B4B"), Color.Parse("#8F5A2A"));

        public StampArm() => Pivot = new Vector2(0.5f, 1);

        protected override void Draw(Painter painter)
        {
            var middle = Size.X / 2;
            painter.Fill(new Rect(middle - 15, Size.Y - 122, 30, 80), wood, 12);
            painter.Picture(Host.Content.Picture("oncoming-fist"), Rect.Around(new Vector2(middle, Size.Y - 146), new Vector2(124)));
            painter.Fill(new Rect(middle - 52, 0, 104, Size.Y - 214), sleeve, 10);
            painter.Fill(new Rect(middle - 56, Size.Y - 222, 112, 34), new Brush(Color.White, Look.DeepCream), 10);
            painter.Circle(new Vector2(middle + 32, Size.Y - 205), 8, Look.DarkGold);
            painter.Fill(new Rect(middle - 62, Size.Y - 56, 124, 44), wood, 14);
            painter.Fill(new Rect(middle - 56, Size.Y - 14, 112, 14), Look.Red, 5);
        }
    }
}

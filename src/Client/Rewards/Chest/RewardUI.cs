using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// The card of one reward or cost. In a list it is filled and shown at once:
/// <code>card.Initialize(data, RewardItem.Coin, 200); card.ShowTitle();</code>
/// </summary>
public sealed partial class RewardUI : Node
{
    const float UsualWidth = 220, Proportion = 1.3f, MinLetters = 24;

    /// <summary>The card begins face down, and counts from what the player had to what they have now.</summary>
    readonly bool activateShowIncreaseItem;
    readonly float unit, detailHeight;
    readonly Node faces = new();
    readonly CardFront cardFront;
    readonly CardBack cardBack = new();
    readonly Rays light = new(Look.Gold.Fade(0.55f)) { Active = false };
    readonly RewardPicture rewardIcon = new();
    readonly TextPrefab kindNameText, rewardAmountText;
    readonly Column detailContainer;

    public RewardUI(float width = UsualWidth, bool activateShowIncreaseItem = false)
    {
        Width = width;
        Height = width * Proportion;
        unit = width / UsualWidth;
        this.activateShowIncreaseItem = activateShowIncreaseItem;
        // The chest shows its card at twice the size.
        var letters = activateShowIncreaseItem ? 22 * unit : Math.Max(MinLetters, 28 * unit);
        kindNameText = new TextPrefab(fontSize: letters)
        {
            Weight = Weight.Bold,
            Align = TextAlign.Center,
            Wrap = true,
            MaxLines = 2,
            LineHeight = 1.25f,
            MinFontSize = 0.7f * letters,
        };
        rewardAmountText = new TextPrefab(fontSize: 46 * unit) { Weight = Weight.Bold, Color = Look.Price, Align = TextAlign.Center, LineHeight = 1.15f, MinFontSize = 24 * unit };
        detailHeight = Math.Max(112 * unit, 1.15f * rewardAmountText.FontSize + 2 * 1.25f * letters);
        detailContainer = new Column { Along = Align.Center, Active = false, Children = [rewardAmountText, kindNameText] };
        light.Scale = new Vector2(1.45f);
        cardFront = new CardFront(this) { Children = [light, rewardIcon, detailContainer] };
        faces.Add(cardBack, cardFront, MakeCounter());
        Add(faces);
        ShowFrontSide();
    }

    public RewardItem Kind { get; private set; }
    public int Value { get; private set; }
    public bool IsSpecial => Kind.IsSpecial();
    public bool IsFaceUp => cardFront.Active;
    public string Title => kindNameText.GetText();

    /// <summary>Turned about its upright axis by so many degrees.</summary>
    public float Flip { set => faces.Scale = new Vector2(MathF.Cos(float.DegreesToRadians(value)), 1); }

    /// <param name="value">A line's content: how many, or which one.</param>
    /// <param name="count">How many, where the value says which one.</param>
    /// <param name="showAsBox">Keeps secret what it is.</param>
    public void Initialize(AllData allData, RewardItem kind, int value, int count = 0, bool showLoading = true, int fromValue = -1, int toValue = -1,
        bool showAsBox = false, bool isSpecialBox = false, string? iranTourismCityTitle = null, int iranTourismId = -1)
    {
        Kind = kind;
        Value = value;
        ShowSide(isFront: !activateShowIncreaseItem);
        detailContainer.Active = false;
        light.Active = false;
        cardFront.IsSpecial = showAsBox ? isSpecialBox : IsSpecial;
        ResetCounter(fromValue, toValue);

        int? amount = kind switch
        {
            _ when showAsBox => null,
            RewardItem.RealTimeGift => count,
            RewardItem.IranTourismTicket => Math.Max(1, count),
            _ => kind.IsCounted() ? value : null,
        };
        rewardAmountText.SetText($"{amount}");
        rewardAmountText.Active = amount is not null;

        if (showAsBox)
        {
            SafeSetRewardIcon(amountIcon.Picture = Host.Content.Picture(isSpecialBox ? "gift" : "package"));
            kindNameText.SetLocalizedText("reward.prize_chest");
            return;
        }
        var stamp = kind == RewardItem.IranTourismTicket ? IranTourismStampSpriteLibrary.GetStampByCityId(iranTourismId) : null;
        SafeSetRewardIcon(amountIcon.Picture = stamp ?? kind.Picture(value));
        kindNameText.SetText(kind.Title(value, kind == RewardItem.IranTourismTicket ? iranTourismCityTitle : null, amount ?? 1));
        if (kind.Catalog() is not null)
            Run(async () => kindNameText.SetText(await rewardIcon.Show(allData, kind, value, showLoading)));
    }

    public void Initialize(AllData allData, RewardHolder holder) => Initialize(allData, holder.item, holder.value, holder.count, showLoading: false,
        holder.fromValue, holder.toValue, iranTourismCityTitle: holder.iranTourismCityTitle, iranTourismId: holder.iranTourismCityId);

    /// <summary>Says what it is and how many, and starts the counter of a card that has one.</summary>
    public void ShowTitle()
    {
        detailContainer.Active = true;
        if (IsSpecial)
            ShowSpecialty();
        if (activateShowIncreaseItem && Kind.IsCounted())
            StartCounter();
    }

    /// <summary>A card that is gone is left alone.</summary>
    public void SafeSetRewardIcon(Picture sprite) => rewardIcon.Live()?.Show(sprite);

    public void ShowSpecialty() => light.Active = true;

    public void ShowFrontSide() => ShowSide(isFront: true);

    [Spare]
    public void ShowBackSide() => ShowSide(isFront: false);

    /// <summary>Leaves nothing but the picture.</summary>
    public void PrepareForSummaryView()
    {
        ShowFrontSide();
        detailContainer.Active = false;
        ResetCounter(RewardHolder.NoCounter, RewardHolder.NoCounter);
    }

    /// <summary>Lets it pop into view.</summary>
    public Tween AnimationCart(double seconds = 0.3)
    {
        Scale = Vector2.Zero;
        return this.ScaleTo(1, seconds, Ease.OutBack);
    }

    void ShowSide(bool isFront) => (cardFront.Active, cardBack.Active) = (isFront, !isFront);

    /// <summary>Over the details the picture gets what they leave, which is less on a small card. Room that neither needs is spread around them.</summary>
    (Rect Picture, Rect Details) Arranged(Vector2 room)
    {
        if (!detailContainer.Active && !activateShowIncreaseItem)
            return (Rect.Around(room / 2, new Vector2(160 * unit)), default);
        var width = room.X - 24 * unit;
        // In the chest the picture is there before the words, and must not jump when they come.
        var height = activateShowIncreaseItem ? detailHeight : Math.Min(detailHeight, detailContainer.Measure(new(width, detailHeight)).Y);
        var end = room.Y - 20 * unit;
        var size = Math.Min(136 * unit, end - height - 10 * unit);
        var gap = height < detailHeight ? (end - height - size - 10 * unit) / 3 : 0;
        var top = end - gap - height;
        return (new Rect((room.X - size) / 2, top - gap - size, size, size), new Rect(12 * unit, top, width, height));
    }

    sealed class CardFront(RewardUI card) : Node
    {
        static readonly Brush paper = new(Color.White, Look.DeepCream);

        protected override void Arrange()
        {
            var (picture, details) = card.Arranged(Size);
            SetBounds(card.light, picture);
            SetBounds(card.rewardIcon, picture);
            SetBounds(card.detailContainer, details);
        }

        public bool IsSpecial { get; set { field = value; Redraw(); } }

        protected override void Draw(Painter painter)
        {
            var radius = Size.X * 0.13f;
            painter.Fill(Area, IsSpecial ? Tone.Gold.Body : Tone.Blue.Body, radius);
            painter.Fill(Area.Grown(-Size.X * 0.035f), paper, radius * 0.75f);
        }
    }

    sealed class CardBack : Node
    {
        protected override void Draw(Painter painter)
        {
            var radius = Size.X * 0.13f;
            var middle = Size / 2;
            painter.Fill(Area, Tone.Gold.Body, radius);
            painter.Fill(Area.Grown(-Size.X * 0.035f), new Brush(Look.Teal, Look.Night), radius * 0.75f);
            painter.Outline(Area.Grown(-Size.X * 0.08f), Look.Gold.Fade(0.5f), Size.X * 0.012f, radius * 0.5f);
            painter.Fill(Shape.Star(middle, 8, Size.X * 0.32f, Size.X * 0.245f), Tone.Gold.Body);
            painter.Fill(Shape.Star(middle, 16, Size.X * 0.19f, Size.X * 0.155f), Look.Night);
            painter.Circle(middle, Size.X * 0.07f, Look.Gold);
        }
    }
}

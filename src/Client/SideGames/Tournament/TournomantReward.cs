namespace Brelta.Client;

/// <summary>A prize in a bubble: its picture beside its words.</summary>
public sealed class TournomantReward : Row
{
    public readonly Image rewardImage = new("gift") { Width = 76, Height = 76 };
    public readonly TextPrefab descriptionText = new("tournament.prize", Look.Small)
    {
        Grow = 1,
        Color = Color.White,
        Weight = Weight.Bold,
        Wrap = true,
        MaxLines = 2,
        LineHeight = 1.3f,
        MinFontSize = 20,
    };

    public TournomantReward()
    {
        Gap = 14;
        Padding = new Edges(18, 8);
        Add(rewardImage, descriptionText);
    }

    /// <summary>The medal of the place that wins it, for a bubble that hangs on another place.</summary>
    public string Medal { set => Insert(0, new Image(value) { Width = 64, Height = 64 }); }

    public static Picture MoneySprite => Host.Content.Picture("money-bag");

    public static Picture ItemSprite => Host.Content.Picture("gift");

    /// <summary>The medal of the first three ranks; money for the others.</summary>
    [Spare]
    public static Picture GetSpriteForRank(int rank) => LeaderboardUser.Medals.ElementAtOrDefault(rank - 1) is { } medal ? Host.Content.Picture(medal) : MoneySprite;

    public static Picture PictureOf(bool isItemReward) => isItemReward ? ItemSprite : MoneySprite;

    public void Initialize(string? description, bool isItemReward)
    {
        descriptionText.SetText(description);
        SetSprite(PictureOf(isItemReward));
    }

    public void SetSprite(Picture? picture) => rewardImage.Picture = picture ?? rewardImage.Picture;

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, Look.Gold, Look.CardRadius);
        painter.Fill(Area.Grown(-5), Look.Night, Look.CardRadius - 5);
    }
}

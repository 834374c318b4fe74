namespace Brelta.Client;

/// <summary>What stands on one slice: a spoke from the rim to the hub, with its picture and caption at the outer end.</summary>
public sealed class WheelDataHolder : Node
{
    const int MaxSmallCoins = 50, MaxMediumCoins = 100, MaxSmallGems = 8;

    readonly RewardPicture face = new() { Place = Place.TopCenter(132, 132, y: 30) };
    readonly TextPrefab value = new(fontSize: 52) { Weight = Weight.Bold, Align = TextAlign.Center, Place = Place.TopCenter(150, 70, y: 164), MinFontSize = 20 };

    public WheelDataHolder() => Add(face, value);

    /// <summary>The picture of an amount: a single piece, a heap, and a bag for many coins.</summary>
    public static (string Picture, bool IsHeap) GetSprite(RewardItem itemKind, int amount) => itemKind == RewardItem.Coin
        ? amount > MaxMediumCoins ? ("money-bag", false) : ("coin", amount > MaxSmallCoins)
        : ("gem", amount > MaxSmallGems);

    public async Task Show(AllData allData, RewardDto slice)
    {
        if (slice.item is RewardItem.Coin or RewardItem.Gem)
        {
            var (picture, isHeap) = GetSprite(slice.item, slice.content);
            face.Show(picture, isHeap);
            value.SetText($"{slice.content}");
            return;
        }
        value.FontSize = Look.Small;
        value.Wrap = true;
        value.MaxLines = 2;
        value.LineHeight = 1.1f;
        var title = await face.Show(allData, slice.item, slice.content);
        value.SetText(face.ItemName ?? title);
    }

    public Tween AnimateOnChoose()
    {
        Host.Tweens.Kill(face);
        face.Scale = new(1);
        face.Alpha = 0.5f;
        return new Sequence(face).Add(face.ScaleTo(0.7f, 0.4, Ease.OutBack)).With(face.FadeTo(1, 0.1)).Add(face.ScaleTo(1, 0.2, Ease.InOutQuad));
    }
}

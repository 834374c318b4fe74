using System.Numerics;

namespace Brelta.Client;

/// <summary>One sticker, to choose in the picker or to see over the card of whoever sent it.</summary>
public sealed class Sticker : Pressable
{
    const float PictureSize = 150;
    const float Tail = 18;

    /// <summary>How far the tail of the bubble stands from where reading begins.</summary>
    const float TailPlace = 76;

    Shape? tail;
    bool isText;

    [Spare]
    public int stickerId { get; private set; }

    public void Initialize(string text, int id, Action? onClick)
    {
        isText = true;
        stickerId = id;
        Pressed = onClick;
        Padding = new Edges(28, 12, 28, 12 + Tail);
        Add(new TextPrefab { Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = Look.Tiny }).SetText(text);
    }

    public void Initialize(PicStickerConfig config, int id, Action? onClick)
    {
        stickerId = id;
        Pressed = onClick;
        Add(new Image(config.sprite) { Width = PictureSize, Height = PictureSize });
    }

    /// <summary>Springs up over the avatar at the beginning of a card.</summary>
    public void PopUp()
    {
        var size = Measure(new Vector2(480, 200));
        Place = isText ? Place.TopStart(size.X, size.Y, 22, 46 - size.Y) : Place.TopStart(size.X, size.Y, 23, 4);
        Scale = new Vector2(0.3f);
        this.ScaleTo(1, 0.3, Ease.OutBack);
    }

    protected override void OnResized()
    {
        var middle = RightToLeft ? Size.X - TailPlace : TailPlace;
        var bottom = Size.Y - Tail - 1;
        tail = isText ? Shape.Polygon(new(middle - 20, bottom), new(middle + 20, bottom), new(middle, Size.Y)) : null;
    }

    protected override void Draw(Painter painter)
    {
        if (tail is null)
            return;
        var bubble = new Rect(0, 0, Size.X, Size.Y - Tail);
        painter.Shadow(bubble.MovedBy(new(0, 6)), Look.RowRadius, 16, Look.Shadow);
        painter.Fill(bubble, Color.White, Look.RowRadius);
        painter.Fill(tail, Color.White);
    }

    protected override Rect DrawnArea => Area.Grown(24);
}

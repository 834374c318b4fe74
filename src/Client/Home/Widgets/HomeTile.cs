/*
 * Builds a button from a picture, a caption and markers, and draws the ground beneath them. The
 * tone given to the constructor decides size, text colour and the kind of ground. Subclasses such
 * as FreeGiftTile add to Draw what depends on their state.
 */
namespace Brelta.Client;

/// <summary>A square button of the home screen: a picture above one word.</summary>
public class HomeTile : Pressable
{
    public const float RailSize = 150;
    public const float OfferSize = 140;

    const float Radius = 38;

    /// <summary>What the player is given.</summary>
    public static readonly Tone Reward = new(new Brush(Color.White, Color.Parse("#FFE6B8")), Color.Parse("#D9AE66"), Look.Ink);

    /// <summary>What runs for a time.</summary>
    public static readonly Tone Event = new(new Brush(Color.White, Color.Parse("#CDF0E2")), Color.Parse("#74BBA4"), Look.Ink);

    /// <summary>What is for sale: glass, which stays behind the two rails.</summary>
    public static readonly Tone Offer = new(Look.Glass, Color.Clear, Color.White);

    public readonly HomeMarkers markers = new();

    readonly Tone tone;

    public HomeTile(string? caption, string picture, Tone tone)
    {
        this.tone = tone;
        Width = Height = tone == Offer ? OfferSize : RailSize;
        Icon = new Image(picture) { Floats = true, Place = Place.TopCenter(84, 84, y: tone == Offer ? 10 : 12) };
        Caption = new TextPrefab(caption, 28)
        {
            Weight = Weight.Bold,
            Color = tone.Text,
            Align = TextAlign.Center,
            MinFontSize = 22,
            Floats = true,
            Place = Place.Bottom(42, sides: 8, y: tone == Offer ? 5 : 12),
        };
        Add(Icon, Caption, markers);
    }

    public Image Icon { get; }

    public TextPrefab Caption { get; }

    /// <summary>
    /// DrawGround uses only the tone and the tile's size, which the constructor derives from the
    /// tone. What changes with a tile's state belongs outside it, as with FreeGiftTile's glow.
    /// </summary>
    protected override void Draw(Painter painter) => painter.Kept(tone, DrawnArea, () => DrawGround(painter));

    void DrawGround(Painter painter)
    {
        if (tone == Offer)
        {
            painter.Fill(Area, tone.Body, Radius);
            painter.Outline(Area, Look.Gold.Fade(0.55f), 3, Radius);
            return;
        }

        painter.Shadow(Area.MovedBy(new(0, 8)), Radius, 20, Look.Shadow);
        painter.Fill(Area, tone.Edge, Radius);
        // The body is shorter than the edge beneath it by Look.Edge, so a strip of the edge colour
        // shows along the bottom.
        painter.Fill(Area with { Height = Size.Y - Look.Edge }, tone.Body, Radius);
    }

    /// <summary>
    /// Has to hold the widest drawing: FreeGiftTile's glow reaches 8 + 26 = 34, the shadow 8 + 20 =
    /// 28 downwards.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(34);
}

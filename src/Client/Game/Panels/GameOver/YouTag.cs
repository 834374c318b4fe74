/*
 * Draws a small pill with a text on it, and setting its Color also picks a matching colour for the
 * letters.
 */
namespace Brelta.Client;

/// <summary>Marks the own row in a list of players.</summary>
public sealed class YouTag : Node
{
    readonly TextPrefab letters = new("gameover.you", Look.Tiny) { Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = 20 };

    public YouTag()
    {
        Place = Place.TopStart(104, 44, 34, -24);
        Add(letters);
    }

    public Color Color
    {
        get;
        set
        {
            field = value;
            letters.Color = value == Look.Gold ? Tone.Gold.Text : Engine.Color.White;
            Redraw();
        }
    }

    /// <summary>
    /// Half the height as corner radius rounds the ends fully, 22 for a height of 44.
    /// </summary>
    protected override void Draw(Painter painter) => painter.Fill(Area, Color, Size.Y / 2);
}

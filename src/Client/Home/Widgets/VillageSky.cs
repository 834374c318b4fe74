/*
 * Paints a soft glow in Draw and adds three clouds, the smaller ones fainter, all placed from the
 * node's middle.
 */
namespace Brelta.Client;

/// <summary>Daylight and a few clouds behind the village.</summary>
sealed class VillageSky : Node
{
    const float Glow = 190;

    public VillageSky()
    {
        Direction = Direction.LeftToRight;
        Add(Cloud(-225, -190, 150, 0.5f), Cloud(235, -225, 116, 0.38f), Cloud(-285, -85, 76, 0.25f));
    }

    static Image Cloud(float x, float y, float size, float alpha) => new("cloud") { Place = Place.Center(size, size, x, y), Tint = Color.White.Fade(alpha) };

    Rect Light => Rect.Around(Size / 2 - new System.Numerics.Vector2(0, 40), new(520, 440));

    protected override void Draw(Painter painter) => painter.Shadow(Light, 220, Glow, Color.Parse("#A8F0E0").Fade(0.38f));

    /// <summary>
    /// The glow spills past Light, so the area is grown by 190 * 1.5 = 285 and follows Glow.
    /// </summary>
    protected override Rect DrawnArea => Light.Grown(Glow * 1.5f);
}

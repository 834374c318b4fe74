using System.Numerics;

namespace Brelta.Client;

/// <summary>The look of a pawn: a figure, which stands on a chip in the seat's colour.</summary>
public sealed record PawnConfig(int ID) : CosmeticConfig(ID)
{
    public override string name => $"Pawn{ID}";

    /// <summary>The figure on a chip, as it will stand on the board.</summary>
    public Picture PawnFace => Drawn(CosmeticConfigRegionFaceSwap.ResolveFace(name), new Vector2(200), painter =>
    {
        var middle = new Vector2(100, 94);
        painter.Circle(middle + new Vector2(0, 12), 92, Tone.Blue.Edge);
        painter.Circle(middle, 92, Color.White);
        painter.Circle(middle, 86, Tone.Blue.Body);
        painter.Circle(middle, 70, Color.White);
        painter.Picture(face, Rect.Around(middle, new Vector2(104)));
    });

    public override Picture ShopFace => PawnFace;
}

namespace Brelta.Client;

/// <summary>One pack in the picker. One that the player hasn't got is grey and locked.</summary>
public sealed class StickerTitle : Card
{
    /// <param name="face">The pack's picture or name.</param>
    public StickerTitle(Node face, bool owned)
    {
        Height = 124;
        Padding = new Edges(24, 12);
        Radius = Look.RowRadius;
        Add(face);
        if (owned)
            return;
        Body = Color.Parse("#DCE1EA");
        face.Grey = true;
        face.Alpha = 0.55f;
        Add(new Image("lock") { Floats = true, Place = Place.BottomEnd(48, 48, -6, -6) });
    }
}

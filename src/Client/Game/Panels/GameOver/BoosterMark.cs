/*
 * Marks a running booster with a rocket and "×2" on a red pill that floats over its parent's
 * layout.
 */
namespace Brelta.Client;

/// <summary>The player's booster runs: coins and cups count twice.</summary>
public sealed class BoosterMark : Node
{
    public BoosterMark()
    {
        Floats = true;
        Place = Place.TopEnd(150, 66, 30, -34);
        var letters = new TextPrefab(fontSize: 36) { Weight = Weight.Bold, Color = Color.White };
        letters.SetText("×2");
        Add(new Row { Along = Align.Center, Gap = 8, Children = [new Image("rocket") { Width = 44, Height = 44 }, letters] });
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, Color.White, Size.Y / 2);
        // Lies 5 inside the white with a radius 5 smaller, so an even white rim remains.
        painter.Fill(Area.Grown(-5), Tone.Red.Body, Size.Y / 2 - 5);
    }
}

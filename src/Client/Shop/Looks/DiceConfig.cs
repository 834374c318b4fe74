namespace Brelta.Client;

/// <param name="colors">The top and the bottom of its body, and its pips.</param>
/// <param name="corner">How round it is, in hundredths of its side.</param>
public sealed record DiceConfig(int ID, RareVal rarity, Color[] colors, Motif motif, Ornament pip, int corner) : CosmeticConfig(ID)
{
    public override string name => $"Dice{ID}";

    public override Picture face => Side(5);

    /// <summary>The whole cube, three of its sides in view.</summary>
    public override Picture ShopFace => Drawn("cube", DiceArt.Size, painter => DiceArt.DrawCube(painter, this));

    /// <summary>Seen from above, as in a match.</summary>
    public Picture Side(int pips) => Drawn($"{pips}", DiceArt.Size, painter => DiceArt.DrawFromAbove(painter, this, pips));
}

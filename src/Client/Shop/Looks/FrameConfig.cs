namespace Brelta.Client;

/// <summary>The look of an avatar's frame: a picture that is open in the middle and fits <see cref="Avatar.Frame"/>.</summary>
/// <param name="crest">The picture on its top.</param>
public sealed record FrameConfig(int ID, RareVal rarity, Color[] colors, FrameStyle style, string? crest) : CosmeticConfig(ID)
{
    public override string name => $"Frame_{ID}";

    public override Picture face => Drawn("face", FrameArt.Size, painter => FrameArt.Draw(painter, this));
}

namespace Brelta.Client;

/// <summary>What a booster multiplies, and by how much.</summary>
public sealed class BoosterItem : Row
{
    public enum BoosterRewardKind { Cup, Coin, Xp }

    public BoosterItem(BoosterRewardKind kind, int value, float size = 56)
    {
        var valueText = new TextPrefab(fontSize: size * 0.68f) { Weight = Weight.Bold, Color = Look.Price, Direction = Direction.LeftToRight };
        valueText.SetText($"×{value}");
        var picture = kind switch { BoosterRewardKind.Cup => "trophy", BoosterRewardKind.Coin => "coin", _ => "star" };
        (Gap, Active) = (size * 0.12f, value > 0);
        Add(new Image(picture) { Width = size, Height = size }, valueText);
    }
}

/*
 * Shows an icon and its multiplier side by side, both scaled from one size, and can be given
 * another reward later through SetReward.
 */
namespace Brelta.Client;

/// <summary>What a booster multiplies, and by how much.</summary>
public sealed class BoosterItem : Row
{
    public enum BoosterRewardKind { Cup, Coin, Xp }

    readonly Image iconImage;
    readonly TextPrefab valueText;

    public BoosterItem(BoosterRewardKind kind, int value, float size = 56)
    {
        Gap = size * 0.12f;
        iconImage = Add(new Image { Width = size, Height = size });
        // Left to right keeps the × before the number in right-to-left text as well.
        valueText = Add(new TextPrefab(fontSize: size * 0.68f) { Weight = Weight.Bold, Color = Look.Price, Direction = Direction.LeftToRight });
        SetReward(kind, value);
    }

    /// <summary>It hides for a value below 1.</summary>
    public void SetReward(BoosterRewardKind kind, int value)
    {
        // At 0 the whole row hides, not just its text.
        Active = value > 0;
        iconImage.Picture = Host.Content.Picture(kind switch { BoosterRewardKind.Cup => "trophy", BoosterRewardKind.Coin => "coin", _ => "star" });
        valueText.SetText($"×{value}");
    }
}

namespace Brelta.Client;

/// <summary>One of a clan's three monthly trophies, and how often it was won. It shows nothing until it is told.</summary>
public sealed class TrophyHolder : Row
{
    public const string GoldKey = "ui.medal.monthly_clan_gold", SilverKey = "ui.medal.monthly_clan_silver", BronzeKey = "ui.medal.monthly_clan_bronze";

    const float UnearnedAlpha = 0.4f;

    readonly Image trophy;
    readonly Counter trophyCounter;

    /// <param name="medalSpriteKey">One of the three keys above.</param>
    public TrophyHolder(string medalSpriteKey, float size = 72)
    {
        trophy = new Image { Width = size, Height = size };
        trophyCounter = new Counter { FontSize = Math.Max(Look.Tiny, size / 2), Weight = Weight.Bold };
        Alpha = 0;
        Add(trophy, trophyCounter);
        SetMedalSpriteKey(medalSpriteKey);
    }

    public void SetMedalSpriteKey(string key) => trophy.Picture = LocalizationManager.GetUiSprite(key);

    public void Initialize(int count)
    {
        trophyCounter.Value = Math.Max(0, count);
        trophy.Grey = count < 1;
        Alpha = count < 1 ? UnearnedAlpha : 1;
    }
}

namespace Brelta.Client;

/// <summary>What each of the free gifts brings.</summary>
public sealed class SecureFreeGiftRewardsConfig
{
    public SecureFreeGiftWheelConfig? Wheel;
    public SecureFreeGiftRewardSlot? Coin_Ad;
    public SecureFreeGiftRewardSlot? Gem_Ad;

    /// <summary>For following the game's channel, by the name of the messenger.</summary>
    public Dictionary<string, SecureFreeGiftRewardSlot?>? SocialMedia;

    public int GetCoinAdAmount() => Math.Max(0, Coin_Ad?.reward?.coinCount ?? 0);

    public int GetGemAdAmount() => Math.Max(0, Gem_Ad?.reward?.gemCount ?? 0);

    public int GetSocialMediaCoins(string provider) => Math.Max(0, SocialMedia?.GetValueOrDefault(provider)?.reward?.coinCount ?? 0);
}

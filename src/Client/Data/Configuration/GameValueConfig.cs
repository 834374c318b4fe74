namespace Brelta.Client;

/// <summary>
/// What things cost and bring outside the board: entry to a match, rewards, a clan, a new name. These figures hold until the
/// server sends its own; one that it leaves out, or sends as 0, stays, for a price of 0 would give things away.
/// </summary>
public sealed partial class GameValueConfig
{
    public enum RewardAndCostsType { Coin = 0, Gem = 1 }

    public readonly record struct RewardAndCosts(RewardAndCostsType rewardAndCostsType, int value);

    public RewardAndCosts gameEntry = Coins(100);
    public RewardAndCosts twoVsTwoGameEntry = Coins(100);

    /// <summary>What the first place of four brings.</summary>
    public RewardAndCosts gameReward = Coins(220);

    public RewardAndCosts telegramReward = Coins(200);
    public RewardAndCosts robikaReward = Coins(200);
    public RewardAndCosts createClan = Coins(ClanRules.FoundingCoins);
    public RewardAndCosts rename = Gems(20);
    public RewardAndCosts registerEmail = Coins(300);
    public RewardAndCosts registerPhone = Coins(500);

    /// <summary>What watching an advertisement brings.</summary>
    public RewardAndCosts adReward = Gems(5);
    public RewardAndCosts dailyGift = Coins(100);

    static RewardAndCosts Coins(int value) => new(RewardAndCostsType.Coin, value);

    static RewardAndCosts Gems(int value) => new(RewardAndCostsType.Gem, value);

    public int GetGameEntryCoinCost(GameMode mode) => (GameModeDifficultyRules.IsTwoVsTwo(mode) ? twoVsTwoGameEntry : gameEntry).value;

    public void ApplyFromStatics(Statics? statics)
    {
        if (statics is null)
            return;
        Refresh(ref gameEntry, statics.gameEntry.Online4Player);
        Refresh(ref twoVsTwoGameEntry, statics.gameEntry.Online2Vs2);
        Refresh(ref gameReward, statics.TryGetPlaceReward(GameMode.Online4Player, 1)?.coin ?? 0);
    }

    public void ApplyFromSecureFreeGiftRewards(SecureFreeGiftRewardsConfig table)
    {
        Refresh(ref dailyGift, table.GetCoinAdAmount());
        Refresh(ref adReward, table.GetGemAdAmount());
        Refresh(ref telegramReward, table.GetSocialMediaCoins("telegram"));
        Refresh(ref robikaReward, table.GetSocialMediaCoins("robika"));
    }

    static void Refresh(ref RewardAndCosts entry, int value)
    {
        if (value > 0)
            entry = entry with { value = value };
    }
}

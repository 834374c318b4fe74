using System.Globalization;

namespace Brelta.Client;

// Gifts, and the tables of the level pass and the invite ladder.
public sealed partial class Loader
{
    /// <inheritdoc cref="Wire.Read{T}(string)"/>
    public static AllDailyGiftsUpdateData? LoadDailyGiftData(string? reply) =>
        Wire.ReadExactly<AllDailyGiftsUpdateData>(reply, "adUpdatedToday", "wheelUpdatedToday", "freeGiftUpdatedToday");

    /// <inheritdoc cref="Wire.Read{T}(string)"/>
    public static FreeGiftReward? LoadFreeGiftReward(string? reply) => Wire.Read<FreeGiftReward>(reply);

    public static RecieveInviteReward LoadInviteReward(string? reply) => Tolerate(() => Wire.Read<RecieveInviteReward>(reply)) ?? new();

    /// <summary>Reads what the free gifts bring. The table may come in an envelope or by itself.</summary>
    public static SecureFreeGiftRewardsConfig? LoadSecureFreeGiftRewards(string? reply) =>
        Tolerate(() => Wire.Read<SecureFreeGiftRewardsResponse>(reply)?.data ?? Wire.Read<SecureFreeGiftRewardsConfig>(reply));

    /// <summary>Reads the rewards of the level pass, under keys such as "level5", lowest level first.</summary>
    public static OrderedDictionary<string, RewardAndCosts> LoadPassData(string? reply) => Tolerate(() =>
        new OrderedDictionary<string, RewardAndCosts>(RewardTable(reply).OrderBy(step => StepNumber(step.Key.Replace("level", ""))))) ?? [];

    /// <summary>Reads the rewards for invitations, under the number of invited friends, fewest first.</summary>
    public static OrderedDictionary<string, RewardAndCosts> LoadInviteRewardData(string? reply) => Tolerate(() =>
        new OrderedDictionary<string, RewardAndCosts>(RewardTable(reply)
            .Select(step => KeyValuePair.Create(step.Key.Replace("invite", ""), step.Value))
            .OrderBy(step => StepNumber(step.Key)))) ?? [];

    static Dictionary<string, RewardAndCosts> RewardTable(string? reply) => Wire.Read<Dictionary<string, RewardAndCosts>>(reply) ?? [];

    static int StepNumber(string digits) => int.Parse(digits, CultureInfo.InvariantCulture);
}

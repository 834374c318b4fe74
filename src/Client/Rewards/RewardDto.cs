/*
 * Holds one reward line and folds the server's several spellings of it into item and content.
 * After System.Text.Json has filled the fields, OnDeserialized runs the normalizing, which reads
 * label and value first and then lets the more specific keys overrule them. Lines that code builds
 * with new skip this step and set item and content themselves.
 */
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>One line of a reward: what it is, and how many of it or which one.</summary>
public sealed partial class RewardDto : IJsonOnDeserialized
{
    /// <summary>
    /// Coin is the enum's default, so a line with neither item nor label counts as coins unless a
    /// later key decides.
    /// </summary>
    public RewardItem item;
    public int content;

    /// <summary>How many, for the kinds whose <see cref="content"/> says which one: things to throw, and tourism tickets.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)]
    public int count;

    [JsonIgnore] public string? clientIranTourismCityTitle;
    [JsonIgnore] public int clientIranTourismCityId;

    // The other ways in which the server says what a line is.
    [JsonPropertyName("label"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public string? RpcLabel;
    [JsonPropertyName("value"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public int? RpcValue;
    [JsonPropertyName("reward"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public RewardAndCosts? RpcReward;
    [JsonPropertyName("coinCount"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public int? RpcCoinCount;
    [JsonPropertyName("gemCount"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public int? RpcGemCount;
    [JsonPropertyName("avatarId"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public int? RpcAvatarId;
    [JsonPropertyName("diceId"), JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)] public int? RpcDiceId;

    void IJsonOnDeserialized.OnDeserialized() => NormalizeFromServerRpcPayload();

    /// <summary>Settles <see cref="item"/> and <see cref="content"/> from whichever keys the server used.</summary>
    public void NormalizeFromServerRpcPayload()
    {
        ApplyLabelAliasIfPresent();
        // The value just fills a content of 0: label "coin" with value 50 gives 50 coins, but a
        // content of 20 would stay 20.
        if (content == 0 && RpcValue is { } value)
            content = value;

        // Zero counts as absent here, so gemCount 0 with coinCount 100 gives 100 coins.
        if (RpcGemCount is { } gems and not 0)
        {
            item = RewardItem.Gem;
            content = gems;
        }
        else if (RpcCoinCount is { } coins and not 0)
        {
            item = RewardItem.Coin;
            content = coins;
        }
        else if (TryApplyRewardEnvelope(RpcReward))
            return;
        else if (RpcDiceId is >= 0 and { } dice)
        {
            item = RewardItem.Dice;
            content = dice;
        }
        else if (RpcAvatarId is >= 0 and { } avatar)
        {
            item = RewardItem.Avatar;
            content = avatar;
        }
    }

    void ApplyLabelAliasIfPresent() => item = RpcLabel?.ToLowerInvariant() switch
    {
        "gem" => RewardItem.Gem,
        "coin" => RewardItem.Coin,
        "avatar" => RewardItem.Avatar,
        "dice" or "dices" => RewardItem.Dice,
        _ => item,
    };

    /// <summary>
    /// Takes a single thing from the bundle, gems before coins before dice before avatar: 5 gems
    /// and 100 coins give 5 gems. Ids count from 0, since NoItem is -1. A null or unmatched bundle
    /// changes nothing and returns false, which lets the caller try the bare ids.
    /// </summary>
    bool TryApplyRewardEnvelope(RewardAndCosts? bundle)
    {
        (RewardItem, int)? line = bundle switch
        {
            { gemCount: > 0 } => (RewardItem.Gem, bundle.gemCount),
            { coinCount: > 0 } => (RewardItem.Coin, bundle.coinCount),
            { diceId: >= 0 } => (RewardItem.Dice, bundle.diceId),
            { avatarId: >= 0 } => (RewardItem.Avatar, bundle.avatarId),
            _ => null,
        };
        (item, content) = line ?? (item, content);
        return line is not null;
    }
}

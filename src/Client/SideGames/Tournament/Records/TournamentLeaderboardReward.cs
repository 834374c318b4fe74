/*
 * Holds a prize's texts, picture and amount, and sorts it into cash or item for display.
 */
using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>One prize of a tournament: money, or a thing.</summary>
public sealed class TournamentLeaderboardReward
{
    public string? description, description_fa, description_en;
    public int realMoney;
    public bool itemReward;
    public string? image_url, image_url_foreign;

    /// <summary>
    /// A second JSON name for the same amount; zero or less doesn't overwrite what is already
    /// there.
    /// </summary>
    [JsonPropertyName("real_money")]
    public int realMoneySnake
    {
        get => realMoney;
        set => realMoney = value > 0 ? value : realMoney;
    }

    public string LocalizedDescription => LocalizationManager.Pick(description_fa, description_en, description);

    public string LocalizedImageUrl => LocalizationManager.PickUrl(image_url, image_url_foreign);

    public bool HasDisplayText => LocalizedDescription != "";

    public bool IsCashPrize => !itemReward && realMoney > 0;

    /// <summary>
    /// The item flag outweighs any amount. Without flag, amount and text, a prize is neither kind.
    /// </summary>
    public bool IsItemPrize => itemReward || (realMoney < 1 && HasDisplayText);
}

using System.Text.Json.Serialization;

namespace Brelta.Client;

/// <summary>One player in the standings of <see cref="GameOverBroadcastDto"/>. The rewards may stand in the row itself.</summary>
public sealed class GameOverResultRowDto
{
    public bool success;
    public string? user_id;
    public string? userId;
    public int? rank;
    public int? teamSide;
    public int level;
    public GameRewardsWire? rewards;
    public GameRewardsWire? reward;
    public string? error;
    public bool? already_granted;
    public int? coins;
    public int? coin;
    public int? cups;
    public int? cup;
    public int? xp;
    public int? experience;
    public int? exp;

    [JsonIgnore]
    public string UserId => (user_id ?? userId ?? "").Trim();

    /// <summary>Fills what the rewards leave at 0.</summary>
    public void MergeDtoRowPrimaryRewardsInto(GameRewards target)
    {
        if (target.coins == 0)
            target.coins = coins ?? coin ?? 0;
        if (target.cups == 0)
            target.cups = cups ?? cup ?? 0;
        if (target.xp == 0)
            target.xp = xp ?? experience ?? exp ?? 0;
    }
}

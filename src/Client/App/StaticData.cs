namespace Brelta.Client;

/// <summary>Facts that many screens share: the levels that open features, names of stored values, places.</summary>
public sealed partial class StaticData
{
    /// <summary>Levels from which features are open.</summary>
    public readonly int eventMinRequiredValue = 5;
    public readonly int groupMinRequieredLevel = ClanRules.FromLevel;
    public readonly int friendInviteMinRequieredLevel = 3;
    public readonly int offlineGameMinRequiredValue = 2;
    public readonly int twoVStwoGameMInRequiredValue = GameModeDifficultyRules.TwoVsTwoFromLevel;

    public readonly string HomeSceneName = "Home";
    public readonly int ChatMessageCountLimit = 15;
    public readonly int friendLimit = 100;

    public readonly IReadOnlyDictionary<RareVal, string> RarityMapColor = new Dictionary<RareVal, string>
    {
        [RareVal.Rare] = "#BF08FE",
        [RareVal.Special] = "#037B91",
        [RareVal.Common] = "#FFFFFF",
        [RareVal.Legendary] = "#FFD700",
    };
}

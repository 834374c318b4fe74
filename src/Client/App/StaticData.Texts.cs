namespace Brelta.Client;

// Texts that several screens say the same way, in the language of the moment.
public sealed partial class StaticData
{
    public string PlayerUserIdLabel => LocalizationManager.Get("user_id.label");
    public string playerUserIdCopiedMessage => LocalizationManager.Get("user_id.copied");
    [Spare] public string playerUserIdInvalidMessage => LocalizationManager.Get("user_id.invalid");
    public string playerUserIdAlreadyEnteredMessage => LocalizationManager.Get("user_id.already_entered");
    public string playerUserIdEnterInvalidMessage => LocalizationManager.Get("user_id.entered_invalid");
    [Spare] public string playerUserIdJoinedGameMessage => LocalizationManager.Get("user_id.joined_game");
    [Spare] public string playerUserIdConfirmedMessage => LocalizationManager.Get("user_id.confirmed");

    /// <summary>The level is too low for a clan. Like the texts that follow, it takes the level that is needed as {0}.</summary>
    [Spare] public string groupMinLevelNotReachedMessage => LocalizationManager.Get("level.reach_to_enter");
    [Spare] public string twoVStwoMinLevelNotReachedMessage => LocalizationManager.Get("level.reach_to_enter");
    [Spare] public string offlineGameMinLevelNotReachedMessage => LocalizationManager.Get("level.reach_to_enter");
    [Spare] public string friendInviteMinLevelNotReachedMessage => LocalizationManager.Get("level.reach_to_invite");
    [Spare] public string friendInviteTargetMinLevelNotReachedMessage => LocalizationManager.Get("level.friend_not_reached_friendly");
    [Spare] public string twoVSTwoTargetMinLevelNotReachedMessage => LocalizationManager.Get("level.friend_not_reached_section");
    [Spare] public string eventMinLevelNotReachedMessage => LocalizationManager.Get("level.reach_for_events");

    public IReadOnlyDictionary<RareVal, string> RarityMap => new Dictionary<RareVal, string>
    {
        [RareVal.Rare] = LocalizationManager.Get("rarity.rare"),
        [RareVal.Special] = LocalizationManager.Get("rarity.special"),
        [RareVal.Common] = LocalizationManager.Get("rarity.common"),
        [RareVal.Legendary] = LocalizationManager.Get("rarity.legendary"),
    };

    /// <summary>The words for "1st" to "28th": days of the calendar, places in a match, friends who were invited.</summary>
    public IReadOnlyDictionary<int, string> persianNumericOrder =>
        Enumerable.Range(1, 28).ToDictionary(number => number, number => LocalizationManager.Get($"ordinal.{number}"));
}

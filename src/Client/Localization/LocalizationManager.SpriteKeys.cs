/*
 * Names the keys that GetSprite looks up. The part before the first dot must fit the table, "ui"
 * for UISprites and "tile" for BoardTiles, else the result is null. A key is also the picture's
 * name in the content, so both change together.
 */
namespace Brelta.Client;

// The keys under which an edition can bring pictures with words in them. Ours hold none: their words are labels.
public static partial class LocalizationManager
{
    /// <summary>
    /// FindSprite shows the emblem for this key and the next when no picture exists. Its pattern
    /// needs them to be constants.
    /// </summary>
    public const string UiHomeLogoKey = "ui.home.logo";
    public const string UiLoadingLogotypeKey = "ui.loading.logotype";
    public const string UiBuildingLogoKey = "ui.building.logo";
    public const string UiChallengesLogoKey = "ui.challenges.logo";
    public const string UiGameOverWinnerKey = "ui.gameover.winner";
    public const string UiGameOverLoserKey = "ui.gameover.loser";

    /// <summary>In the order of the places.</summary>
    public static readonly IReadOnlyList<string> UiMedalMonthlyClanKeys = MedalKeys("monthly_clan");

    [Spare]
    public const string
        BoardTileFaceKeyPrefix = "tile.face.",
        StickerAuctionKey = "tile.sticker.auction",
        StickerForSaleKey = "tile.sticker.for_sale",
        StickerLoanKey = "tile.sticker.loan",
        StickerDiscountKey = "tile.sticker.discount",
        UiHomeStoreDiscountKey = "ui.home.store_discount",
        UiHomeVersionUpdateKey = "ui.home.version_update",
        UiLoadingBackgroundKey = "ui.loading.background",
        UiLoadingCompanyLogoKey = "ui.loading.company_logo",
        UiWheelLuckButtonKey = "ui.wheel.luck_button",
        UiStorePurchaseFailedKey = "ui.store.purchase_failed",
        UiPlayerBanKey = "ui.player.ban_mr_vellacor",
        UiTutorialChooseGameButtonKey = "ui.tutorial.choose_game_button",
        UiTaxCloseLetterKey = "ui.tax.close_letter";

    /// <summary>
    /// Step n stands at index n - 1, as TryGetTutorialStepSpriteKey expects: 3 gives
    /// "ui.tutorial.step_3", 7 gives null.
    /// </summary>
    [Spare]
    public static readonly IReadOnlyList<string>
        UiMedalWeeklyKeys = MedalKeys("weekly"),
        UiMedalMonthlyKeys = MedalKeys("monthly"),
        UiTutorialStepKeys = [.. Enumerable.Range(1, 6).Select(step => $"ui.tutorial.step_{step}")];

    /// <summary>
    /// Gold comes first, so index 0 is the first place: "weekly" starts with
    /// "ui.medal.weekly_gold".
    /// </summary>
    static string[] MedalKeys(string board) => [$"ui.medal.{board}_gold", $"ui.medal.{board}_silver", $"ui.medal.{board}_bronze"];
}

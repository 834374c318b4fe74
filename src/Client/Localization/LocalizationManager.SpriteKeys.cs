namespace Brelta.Client;

// The keys under which an edition can bring pictures with words in them. Ours hold none: their words are labels.
public static partial class LocalizationManager
{
    public const string BoardTileFaceKeyPrefix = "tile.face.";
    public const string StickerAuctionKey = "tile.sticker.auction";
    public const string StickerForSaleKey = "tile.sticker.for_sale";
    public const string StickerLoanKey = "tile.sticker.loan";
    public const string StickerDiscountKey = "tile.sticker.discount";

    public const string UiHomeLogoKey = "ui.home.logo";
    public const string UiHomeStoreDiscountKey = "ui.home.store_discount";
    public const string UiHomeVersionUpdateKey = "ui.home.version_update";
    public const string UiLoadingLogotypeKey = "ui.loading.logotype";
    public const string UiLoadingBackgroundKey = "ui.loading.background";
    public const string UiLoadingCompanyLogoKey = "ui.loading.company_logo";
    public const string UiWheelLuckButtonKey = "ui.wheel.luck_button";
    public const string UiStorePurchaseFailedKey = "ui.store.purchase_failed";
    public const string UiPlayerBanKey = "ui.player.ban_mr_vellacor";
    public const string UiBuildingLogoKey = "ui.building.logo";
    public const string UiChallengesLogoKey = "ui.challenges.logo";
    public const string UiTutorialChooseGameButtonKey = "ui.tutorial.choose_game_button";
    public const string UiTaxCloseLetterKey = "ui.tax.close_letter";
    public const string UiGameOverWinnerKey = "ui.gameover.winner";
    public const string UiGameOverLoserKey = "ui.gameover.loser";

    /// <summary>Each in the order of the places.</summary>
    public static readonly IReadOnlyList<string> UiMedalWeeklyKeys = MedalKeys("weekly");
    public static readonly IReadOnlyList<string> UiMedalMonthlyKeys = MedalKeys("monthly");
    public static readonly IReadOnlyList<string> UiMedalMonthlyClanKeys = MedalKeys("monthly_clan");

    public static readonly IReadOnlyList<string> UiTutorialStepKeys = [.. Enumerable.Range(1, 6).Select(step => $"ui.tutorial.step_{step}")];

    static string[] MedalKeys(string board) => [$"ui.medal.{board}_gold", $"ui.medal.{board}_silver", $"ui.medal.{board}_bronze"];
}

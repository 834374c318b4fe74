namespace Brelta.Client;

// The bank, which holds tiles like a seat without being one.
public partial class GameManager
{
    public const string BankUserId = "bank";

    /// <summary>Stands for the bank wherever a tile names its holder.</summary>
    public GamePlayerInfo bankPlayerConfig = new()
    {
        playerIndex = -1,
        playerInfo = new PlayerInfo { UserId = BankUserId, playerName = LocalizationManager.Get("game.bank") },
    };

    /// <summary>Two against two, the partner of a broke seat goes on with its tiles: the bank shows nothing.</summary>
    public bool ShouldShowBankTileOwnershipVisuals => !is2Versus2Mode;

    public static bool IsBankOwnerConfig(GamePlayerInfo? config) => config is not null
        && (config.playerIndex == -1 || config == Instance?.bankPlayerConfig || string.Equals(config.playerInfo.UserId, BankUserId, StringComparison.OrdinalIgnoreCase));
}

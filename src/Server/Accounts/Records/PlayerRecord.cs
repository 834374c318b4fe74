namespace Brelta.Server;

/// <summary>An account's metadata, which every other player may see. Its fields are the keys on the wire.</summary>
public sealed class PlayerRecord
{
    public const int NoClan = 3;

    public string UserId = "", playerName = "", username = "", invite_code = "";
    public long entranceTimestamp, lastOnlineTime;

    /// <summary>"fa" or "en"; null until the first call for the configuration.</summary>
    public string? region;

    // Only Account.Book changes these; the audit finds whoever else does.
    public int coin, gem, prisonEscapeCardCount;
    public Tickets ticketInventory = new();

    public int level = 1, xp, cup, gamesPlayed, gamesWon, globalRank, nameChangedCount;

    public int current_avatar = 1, current_board = 1, current_dice = 1, current_pawn = 1, current_banner = 1, current_frame = 1, current_logo = 1;
    public int collections_owned_total;
    public Dictionary<string, int> badges = [], medals = [];

    public string clan_name = "", clan_avatar = "";
    public int memberStatus = NoClan;

    public bool haveRecievedInviterGift, isSocialMediaUpdated, isRobikaMediaUpdated;
    public bool isFreeGemAvailable, isFreeCoinAvailable, isWheelAvailable;
    public int numberOfPlayersInvited;
    public Dictionary<string, bool> claimedLevelRewards = [], claimedPlayerRewards = [];

    public bool booster;
    public int boosterType, boosterDuration;
    public long boosterActivatedAt;

    public bool banned;
    public long bannedUntil;
    public string banReason = "";

    public bool phone_verified, phone_password_rotated, bot;

    /// <summary>The experience that leads out of the present level.</summary>
    public int levelUpThreshold => (int)Math.Min(int.MaxValue, Math.Pow(level, 4) + 1);

    public bool isAdmin => false;
}

using System.Diagnostics.CodeAnalysis;

namespace Brelta.Client;

/// <summary>
/// One player, as every feature knows them: the own player, a friend, a row of the leaderboard, a seat of a match.
/// The field names are the keys under which the game server keeps the record.
/// </summary>
public sealed class PlayerInfo
{
    public string? UserId;
    public string? playerName;
    public string? username;

    /// <summary>When the account was made, in Unix seconds.</summary>
    public long entranceTimestamp;

    public string? invite_code;
    public int coin;
    public int cup;
    public int gamesPlayed;
    public int gamesWon;
    public int gem;
    public int level;
    public int xp;
    public int current_avatar;
    public int current_board = 1;
    public int current_dice;
    public int current_pawn;
    public int current_banner = 1;
    public int current_frame = 1;
    public int current_logo = 1;
    public bool online;
    public bool inGame;
    public int nameChangedCount;
    public string? clan_name;
    public string? clan_avatar;
    public bool haveRecievedInviterGift;
    public int numberOfPlayersInvited;
    public bool isSocialMediaUpdated;
    public bool isRobikaMediaUpdated;

    /// <summary>The seat colour 1 to 4 in a four-player match, 0 for none.</summary>
    public int color;

    public int levelUpThreshold;
    public MemberStatus memberStatus;
    public bool haveNewMessage;
    public string? lastMessageTime;
    public string? lastMessage;
    public bool lastMessageIsSentByMe;
    public long lastMessageTimestamp;

    /// <summary>Unix seconds, below 0 when nobody knows.</summary>
    public long lastOnlineTime;

    public bool banned;
    public long bannedUntil;
    public string? banReason;
    public bool phone_verified;
    public bool phone_password_rotated;
    public bool isFreeGemAvailable;
    public bool isFreeCoinAvailable;
    public bool isWheelAvailable;
    public bool bot;
    public string? region;
    public Dictionary<string, bool>? claimedLevelRewards;
    public Dictionary<string, bool>? claimedPlayerRewards;
    public int prisonEscapeCardCount;

    /// <summary>Never null, so that everybody can read it; see <see cref="LacksTickets"/>.</summary>
    [AllowNull]
    public TicketInventory ticketInventory
    {
        get;
        set => (field, LacksTickets) = (value ?? new(), value is null);
    } = new();

    /// <summary>The server has sent the record without its tickets. That says nothing about how many there are.</summary>
    internal bool LacksTickets { get; private set; }

    public Dictionary<string, int>? badges;
    public Dictionary<string, int>? medals;
    public int collections_owned_total;
    public int globalRank;
    public bool booster;
    public int boosterType;
    public long boosterActivatedAt;
    public int boosterDuration;
    public bool userIsOnline;
    public bool setColor;
    public bool haveLoggedInRecently;
    public int clanIndex;

    [Alias("is_admin")]
    public bool isAdmin;

    [Alias("admin_index")]
    public int adminIndex;

    /// <summary>A copy of the player for a match on this device, which then can't change what the server said.</summary>
    public PlayerInfo CopyForMatch()
    {
        var copy = (PlayerInfo)MemberwiseClone();
        copy.online = false;
        copy.haveNewMessage = false;
        copy.bot = false;
        copy.ticketInventory = ticketInventory.Copy();
        return copy;
    }

    /// <summary>Somebody has come or gone. The server's time of their last visit is that of the last fetch, which may be days old.</summary>
    public void TakePresence(bool isOnline, bool isInGame)
    {
        if (online && !isOnline)
            lastOnlineTime = UnixSeconds;
        online = isOnline;
        inGame = isInGame;
    }

    [Spare]
    public bool HasEmbeddedProfileBadges => badges is { Count: > 0 };

    [Spare]
    public bool HasEmbeddedProfileMedals => medals is { Count: > 0 };

    public int ResolveCollectionsOwnedTotal => Math.Max(0, collections_owned_total);

    /// <summary>The times decide when there are any; the server's flag only stands in for them.</summary>
    public bool IsBoosterActive => boosterActivatedAt < 1 || boosterDuration < 1
        ? booster
        : UnixSeconds < boosterActivatedAt + boosterDuration;

    public bool IsBannedActive => banned && UnixSeconds < bannedUntil;

    static long UnixSeconds => Host.Current.Clock.Now.ToUnixTimeSeconds();
}

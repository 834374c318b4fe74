namespace Brelta.Client;

// The record of the player of this device.
public sealed partial class AllData
{
    /// <summary>Null until it was received.</summary>
    public PlayerInfo? thisPlayer
    {
        get;
        set
        {
            field = value;
            PlayerChanged?.Invoke();
        }
    }

    /// <summary>Another record has taken the place of <see cref="thisPlayer"/>, or a match has booked a payment in it.</summary>
    public event Action? PlayerChanged;

    /// <summary>The player's seat as it would be in a new match.</summary>
    public GamePlayerInfo? thisPlayerConfig;

    public PlayerInfo? GetCachedPlayerData() => thisPlayer;

    [Spare]
    public GamePlayerInfo? GetThisPlayerConfig() => thisPlayerConfig;

    /// <summary>The own record. When the fetch fails, the one from before.</summary>
    public async Task<PlayerInfo?> GetThisPlayerData(bool forceFetch = false, bool showLoading = true)
    {
        var previous = thisPlayer;
        return !forceFetch && previous is not null ? previous : await FetchThisPlayer(showLoading) ?? previous;
    }

    /// <summary>The own record, and whether there is one. A fetch that fails also forgets the one from before.</summary>
    public async Task<(bool Success, PlayerInfo? Player)> GetThisPlayerDataWithResult(bool forceFetch = false, bool showLoading = true)
    {
        if (forceFetch || thisPlayer is null)
            thisPlayer = await FetchThisPlayer(showLoading);
        return (thisPlayer is not null, thisPlayer);
    }

    /// <summary>Takes over the record that the server has sent along with an answer. Null changes nothing.</summary>
    void TakePlayer(PlayerInfo? record) => thisPlayer = record ?? thisPlayer;

    /// <summary>Takes over coins, gems and tickets when a match has booked a payment. Nothing else in its record is new.</summary>
    public void TakePurse(PlayerInfo? booked)
    {
        OutdateRecordsUnderWay();
        if (booked is not null && thisPlayer is { } record)
        {
            record.coin = booked.coin;
            record.gem = booked.gem;
            record.prisonEscapeCardCount = booked.prisonEscapeCardCount;
            record.ticketInventory = booked.ticketInventory.Copy();
            PlayerChanged?.Invoke();
        }
    }

    void ForgetPlayer()
    {
        thisPlayer = null;
        OutdateRecordsUnderWay();
    }

    public void SetThisPlayerConfig() => _ = SetThisPlayerConfigAsync();

    /// <summary>Builds the seat anew, with the sticker packs that the player owns now. Null without a record.</summary>
    public async Task<GamePlayerInfo?> SetThisPlayerConfigAsync()
    {
        if (thisPlayer is null)
            return null;
        var seat = thisPlayerConfig = new GamePlayerInfo
        {
            playerInfo = thisPlayer,
            isBot = thisPlayer.bot,
            picStickerConfigList = SocialContent.Stickers.pictures,
            textStickerConfigList = SocialContent.Stickers.texts,
        };
        if (await GetInventory(showLoading: false, forceGet: true) is { } owned)
        {
            seat.ownedTextStickerPackIds = [.. owned.text_sticker_packs];
            seat.ownedPicStickerPackIds = [.. owned.image_sticker_packs];
        }
        return seat;
    }

    public async Task<(bool Success, PlayerInfo? Player)> UpdateName(string newName)
    {
        if (await handler.ChangePlayerName(thisPlayer, newName) is not { Success: true, Data: { } renamed })
            return (false, thisPlayer);
        thisPlayer = renamed;
        SetThisPlayerConfig();
        return (true, renamed);
    }

    public async Task<BoosterStatus?> GetBoosterStatus()
    {
        if (await handler.GetBoosterStatus() is not { Success: true, Data: { } status })
            return null;
        if (thisPlayer is { } record)
        {
            record.booster = status.active;
            record.boosterType = status.boosterType;
            record.boosterActivatedAt = status.activatedAt;
            record.boosterDuration = status.duration;
        }
        return status;
    }

    /// <summary>The purse and the tickets as they are now, for counters that run from there to what a reward leaves.</summary>
    public PlayerInfo? CapturePlayerEconomySnapshot()
    {
        if (thisPlayer is not { } record || SnapshotPlayerProgress(record) is not { } snapshot)
            return null;
        snapshot.UserId = null;
        snapshot.prisonEscapeCardCount = record.prisonEscapeCardCount;
        snapshot.ticketInventory = record.ticketInventory.Copy();
        return snapshot;
    }

    public static PlayerInfo? SnapshotPlayerProgress(PlayerInfo? record) => record is null ? null : new PlayerInfo
    {
        UserId = record.UserId,
        xp = record.xp,
        levelUpThreshold = record.levelUpThreshold,
        coin = record.coin,
        gem = record.gem,
        level = record.level,
    };

    /// <summary>Fills the gaps of a record from the one before, unless that was another player's.</summary>
    public static void PreserveMissingProgressFields(PlayerInfo? current, PlayerInfo? previous)
    {
        if (current is null || previous is null || !PlayerRecordMerge.AreOfOnePlayer(current, previous))
            return;
        PlayerRecordMerge.KeepProgress(current, previous);
        PlayerRecordMerge.KeepBooster(current, previous);
        PreserveMissingCosmeticFields(current, previous);
    }

    public static void PreserveMissingCosmeticFields(PlayerInfo? current, PlayerInfo? previous)
    {
        if (current is not null && previous is not null)
            PlayerRecordMerge.KeepLooks(current, previous);
    }
}

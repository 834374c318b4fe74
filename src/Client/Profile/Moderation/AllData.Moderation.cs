namespace Brelta.Client;

// Whether the player is banned, and which words are.
public sealed partial class AllData
{
    /// <summary>For how many seconds a refusal waits for news of a ban. The player is waiting too, and the line may be what is wrong.</summary>
    const double MaxBanLookupSeconds = 3;

    bool banStatusLoaded;

    /// <summary>The player's ban: its end in Unix seconds and its reason. Null while there is none.</summary>
    (long Until, string? Reason)? cachedBan;

    /// <summary>The end of the ban whose notice has come, in Unix seconds. Any later one is another.</summary>
    long seenBanUntil;

    static long UnixNow => Host.Current.Clock.Now.ToUnixTimeSeconds();

    /// <summary>Fetches the words that are masked. Throws when the server gave no answer or a blank one.</summary>
    public async Task<BannedWordsData> FetchInsults() => await handler.FetchInsults() is { Success: true } result && Loader.LoadInsults(result.Data) is { } words
        ? words
        : throw new InvalidOperationException("Unable to fetch insults/filter data!");

    public async Task RefreshBanStatusAsync() => ApplyBanStatusCache(await handler.GetMyBanStatusAsync());

    /// <summary>Notes whether the player is banned, by the server's answer and by the player's record.</summary>
    public void ApplyBanStatusCache(GetMyBanStatusResponse? reply)
    {
        var inForce = thisPlayer is { banned: true };
        var until = thisPlayer?.bannedUntil ?? 0;
        var reason = thisPlayer?.banReason?.Trim();
        if (reply is { success: true, banned: true } && (reply.bannedUntil > UnixNow || reply.remainingSeconds > 0))
        {
            inForce = true;
            until = reply.bannedUntil > 0 ? reply.bannedUntil : UnixNow + reply.remainingSeconds;
            // The record may still have that of an earlier ban.
            reason = WireValues.ReadText(reply.ban?["reason"]) is { Length: > 0 } told ? told : reason;
        }

        banStatusLoaded = true;
        cachedBan = inForce && until > UnixNow ? (until, reason) : null;
        thisPlayer?.banned = cachedBan is not null;
        if (thisPlayer is null || cachedBan is null)
            return;
        thisPlayer.bannedUntil = until;
        if (!string.IsNullOrEmpty(reason))
            thisPlayer.banReason = reason;
    }

    /// <summary>The player's ban as it is now. It ends when its time is over, without asking the server.</summary>
    public (bool InForce, long Until, string? Reason) GetBanDisplayState()
    {
        var ban = banStatusLoaded ? cachedBan
            : thisPlayer is { banned: true } player ? (player.bannedUntil, player.banReason?.Trim())
            : null;
        return ban is var (until, reason) && until > UnixNow
            ? (true, until, string.IsNullOrWhiteSpace(reason) ? LocalizationManager.Get("server.rule_violation") : reason)
            : (false, 0, null);
    }

    public bool HasSeenBanned() => seenBanUntil > UnixNow;

    public void SetSeenBanned(bool seen) => seenBanUntil = seen ? GetBanDisplayState().Until : 0;

    /// <summary>Says for how long the player is banned; null while they are not. The first time, a notice says why.</summary>
    string? ExplainBan()
    {
        if (GetBanDisplayState() is not (true, var until, _))
            return null;
        Host.Run(HomePanel.TryShowBanPopupIfNeededAsync);
        return LocalizationManager.GetFormatted("server.re_banned_another", FormatPersianBanRemaining(until));
    }

    /// <summary>Tells a banned player for how long they are banned. True then: the caller gives up.</summary>
    public bool TryNotifyBanBlockedIfNeeded()
    {
        if (ExplainBan() is not { } notice)
            return false;
        TextCautionNotif.instance?.ShowError(notice, 0.2f);
        return true;
    }

    /// <summary>Asks after a refusal whether a new ban is the reason, and says for how long it holds; null when there is no ban.</summary>
    public async Task<string?> FindBan()
    {
        if (handler.IsConnected)
            await RefreshBanStatusAsync().EndsWithin(MaxBanLookupSeconds);
        return ExplainBan();
    }

    /// <summary>The time that is left of a ban, in its largest unit only.</summary>
    public static string FormatPersianBanRemaining(long until) => Math.Max(0, until - UnixNow) switch
    {
        0 => LocalizationManager.Get("server.0_seconds"),
        < 60 and var seconds => LocalizationManager.GetFormatted("server.seconds", seconds),
        < 3600 and var seconds => LocalizationManager.GetFormatted("server.minutes", seconds / 60),
        < 86400 and var seconds => LocalizationManager.GetFormatted("server.hours", seconds / 3600),
        var seconds => LocalizationManager.GetFormatted("server.days", seconds / 86400),
    };

    public void ClearBanStatusCache() => (banStatusLoaded, cachedBan) = (false, null);
}

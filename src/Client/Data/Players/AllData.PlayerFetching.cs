using Nakama;

namespace Brelta.Client;

// How the record of the player of this device is kept up to date.
public sealed partial class AllData
{
    /// <summary>
    /// The pauses before a lost record is asked for again: soon, since the purse may be wrong meanwhile. After the last it is
    /// given up until somebody needs it.
    /// </summary>
    static readonly double[] rereadPauses = [3, 3, 3, 30];

    Timer? rereading;

    /// <summary>Requests for the record, counted as they set out.</summary>
    int lastRequest;

    /// <summary>What comes for this request, or for one before it, may be older than what is known by now.</summary>
    int lastOutdatedRequest;

    /// <summary>Fetches the own record anew while the caller goes on: the server has changed it, or may have.</summary>
    public void RereadPlayer() => RereadPlayer(repeats: 0);

    void RereadPlayer(int repeats)
    {
        if (handler.IsConnected)
            Host.Run(() => FetchThisPlayer(showLoading: false, repeats));
    }

    /// <summary>
    /// Fetches the own record after a pause, unless somebody does so before. An answer was lost, and with it what it said of
    /// the record. A new socket brings a new record; where only the one call was lost, nothing else would.
    /// </summary>
    public void RereadPlayerSoon() => RereadPlayerSoon(repeats: 0);

    void RereadPlayerSoon(int repeats)
    {
        rereading?.Cancel();
        if (repeats < rereadPauses.Length)
            rereading = Host.Current.After(rereadPauses[repeats], () => RereadPlayer(repeats + 1), ClockKind.Real);
    }

    /// <summary>The server has done something. A record that is still on its way may have been written before that.</summary>
    public void OutdateRecordsUnderWay() => lastOutdatedRequest = lastRequest;

    async Task<PlayerInfo?> FetchThisPlayer(bool showLoading, int repeats = 0)
    {
        rereading?.Cancel();
        // Playing without ever having logged in is no failure to warn of.
        if (connectionState == ConnectionState.Offline && handler.GetMyId is "")
            return null;
        if (await WithLoading(LoadingSource.PlayerData, showLoading, FetchAccount) is not { Success: true, Data: { } account })
        {
            RereadPlayerSoon(repeats);
            return null;
        }

        // Not before the wait: another player may have taken over meanwhile.
        var previous = thisPlayer;
        thisPlayer = Loader.GetPlayerInfo(account);
        if (thisPlayer is not { } record)
            return null;
        record.UserId = handler.GetMyId;
        record.username = handler.GetMyUsername;
        record.online = true;
        PreserveMissingProgressFields(record, previous);
        LocalizationManager.SyncAccountRegionFromPlayerMeta(record.region);
        ServiceLocator.Get<NakamaConnection>().SyncPhoneAuthRotatedFromPlayer(record);
        SetThisPlayerConfig();
        AnalyticsManager.Instance?.SetFirebaseUserId(record.UserId);
        return record;
    }

    /// <summary>Answers overtake each other. One that is out of date when it arrives, or another player's, is asked for again.</summary>
    async Task<ServerResult<IApiAccount>> FetchAccount()
    {
        int request;
        string player;
        ServerResult<IApiAccount> answer;
        do
        {
            request = ++lastRequest;
            player = handler.GetMyId;
            answer = await handler.GetPlayerData();
        }
        while (answer.Success && (request <= lastOutdatedRequest || player != handler.GetMyId));
        if (answer.Success)
            lastOutdatedRequest = request;
        return answer;
    }
}

namespace Brelta.Client;

// How the record of the player of this device is kept up to date.
public sealed partial class AllData
{
    readonly Rereading rereading = new();

    /// <summary>An old one would have the purse jump back.</summary>
    readonly FreshAnswers records = new(handler);

    /// <summary>Fetches the own record anew while the caller goes on: the server has changed it. After a refusal, see <see cref="DoubtPlayer"/>.</summary>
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

    void RereadPlayerSoon(int repeats) => rereading.PutOff(repeats, RereadPlayer);

    /// <summary>The server has done something. A record that is still on its way may have been written before that.</summary>
    public void OutdateRecordsUnderWay() => records.OutdateThoseUnderWay();

    async Task<PlayerInfo?> FetchThisPlayer(bool showLoading, int repeats = 0)
    {
        rereading.Cancel();
        // Playing without ever having logged in is no failure to warn of.
        if (connectionState == ConnectionState.Offline && handler.GetMyId is "")
            return null;
        if (await WithLoading(LoadingSource.PlayerData, showLoading, () => records.Ask(handler.GetPlayerData)) is not { Success: true, Data: { } account })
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
        ShowRecordIfOwed();
        return record;
    }
}

namespace Brelta.Client;

// Another device, or the server, may have changed what this device knows of the player. That shows when the server refuses what
// should have worked, or when the player has pressed for something that they seem to be short of. A row of presses asks once (debounce).
public sealed partial class AllData
{
    /// <summary>Whoever presses again and again has stopped after so long.</summary>
    const double SecondsOfPause = 1;

    const double SecondsBetweenLooks = 0.25;

    bool isInDoubt, isClearingDoubts, isAboutToShow;
    double doubtedAt;

    /// <summary>The record that a doubt has asked for was lost. The next one that comes is shown in its place.</summary>
    bool owesTheScreensARecord;

    /// <summary>What the last doubt has asked for.</summary>
    Task<PlayerInfo?> doubtedRecord = Task.FromResult<PlayerInfo?>(null);

    /// <summary>
    /// Reads the player's record anew, and has what is open show what there is now: at once, and for the doubts that come meanwhile
    /// once more after they have paused.
    /// </summary>
    public void DoubtPlayer()
    {
        if (!handler.IsConnected)
            return;
        isInDoubt = true;
        doubtedAt = Host.Current.Clock.Real;
        if (!isClearingDoubts)
            Host.Run(ClearDoubts);
    }

    /// <summary>The record that settles the last doubt; null when it was lost.</summary>
    public async Task<PlayerInfo?> GetDoubtedPlayer()
    {
        while (isInDoubt)
            await RealTime.Delay(SecondsBetweenLooks);
        return await doubtedRecord;
    }

    /// <summary>For a press that needs so much. If the player seems to have less, that is doubted.</summary>
    /// <param name="known">Null while it is not known.</param>
    public bool IsEnough(int? known, int needed)
    {
        if (known >= needed)
            return true;
        DoubtPlayer();
        return false;
    }

    async Task ClearDoubts()
    {
        isClearingDoubts = true;
        try
        {
            while (isInDoubt)
            {
                // The record may still hold what is just being paid.
                while (GameManager.Instance?.thisPlayer is { IsPaying: true })
                    await RealTime.Delay(SecondsBetweenLooks);
                isInDoubt = owesTheScreensARecord = false;
                doubtedRecord = FetchThisPlayer(showLoading: false);
                owesTheScreensARecord = await doubtedRecord is null;
                if (!owesTheScreensARecord)
                    Host.Run(ShowWhatThereIsNow);
                while (doubtedAt + SecondsOfPause - Host.Current.Clock.Real is > 0 and var rest)
                    await RealTime.Delay(rest);
            }
        }
        finally
        {
            isClearingDoubts = false;
        }
    }

    void ShowRecordIfOwed()
    {
        if (owesTheScreensARecord)
            Host.Run(ShowWhatThereIsNow);
        owesTheScreensARecord = false;
    }

    /// <summary>What still lies in a chest, or is on its way there, isn't counted yet.</summary>
    async Task ShowWhatThereIsNow()
    {
        if (isAboutToShow)
            return;
        isAboutToShow = true;
        while (ServerChange.IsUnderWay || ClientCoordinator.Shown<RewardPopup>() is not null)
            await RealTime.Delay(SecondsBetweenLooks);
        isAboutToShow = false;
        ServiceLocator.Get<CurrencyUIHolder>().UpdateCurrency(thisPlayer);
        ClientCoordinator.Instance?.CatchUp();
    }
}

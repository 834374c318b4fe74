namespace Brelta.Client;

/// <summary>
/// The server only tells that others have done something, and the game asks for the rest. When such an answer is lost, all that
/// they may have changed is read anew, unseen. Else it would be missing until the next connect.
/// </summary>
sealed class FollowUps
{
    /// <summary>What is lost later was no question about the news.</summary>
    const double SecondsAfterNews = 20;

    readonly AllData allData;
    readonly ServerHandler handler;
    readonly Host host = Host.Current;
    readonly Rereading rereading = new();
    double lastNews = double.NegativeInfinity;
    bool isReading, isIncomplete, waitsForHome;

    public FollowUps(AllData allData, ServerHandler handler)
    {
        this.allData = allData;
        this.handler = handler;
        host.Scenes.Loaded += _ =>
        {
            if (waitsForHome)
                ReadSoon();
        };
    }

    public void NoteNews() => lastNews = host.Clock.Real;

    public void NoteLostAnswer()
    {
        // A line that is too slow loses the answers to the reading itself, which must not begin anew each time.
        if (isReading || host.Clock.Real - lastNews <= SecondsAfterNews)
            ReadSoon();
    }

    public void ReadSoon()
    {
        if (isReading)
            isIncomplete = true;
        else if (!rereading.IsDue)
            rereading.PutOff(0, Read);
    }

    void Read(int repeats) => Host.Run(async () =>
    {
        waitsForHome = !ClientCoordinator.IsInHomeScene;
        // The next connect brings everything anew.
        if (waitsForHome || !handler.IsConnected)
            return;
        isReading = true;
        isIncomplete = false;
        try
        {
            await ReadAll();
        }
        catch (InvalidOperationException error)
        {
            Log.Warning(nameof(FollowUps), error.Message);
            isIncomplete = true;
        }
        finally
        {
            isReading = false;
        }

        if (isIncomplete)
            rereading.PutOff(repeats, Read);
    });

    async Task ReadAll()
    {
        await allData.Friends.FetchFriends(showLoading: false);
        await allData.RefreshFriendsLastMessages();
        await allData.GetNotifications(showLoading: false, checkBlocks: false);
        ClientCoordinator.Shown<NotificationPopup>()?.CatchUpSoon();
        await allData.Clans.GetUserGroupAndBadge(forceFetch: true, showLoading: false);
        await allData.Clans.EnsureGroupChatChannelReady();
    }
}

namespace Brelta.Client;

// What the first load and the reload are made of.
public sealed partial class ConnectionService
{
    /// <summary>Runs the steps one after another, for as long as the attempt and its socket are still there.</summary>
    async Task RunSteps(ConnectAttempt mine, IEnumerable<Task> steps)
    {
        foreach (var step in steps)
        {
            await step;
            StopUnlessAlive(mine);
        }
    }

    void StopUnlessAlive(ConnectAttempt mine)
    {
        if (mine.IsGivenUp || IsOffline || !IsSocketConnected)
            throw new IOException("Connection lost!");
    }

    /// <summary>Waits for work that is under way together, or for the first of it that fails.</summary>
    static async Task Together(params Task[] work)
    {
        Array.ForEach(work, RealTime.IgnoreFailure);
        for (var left = work.ToList(); left.Count > 0;)
        {
            var done = await Task.WhenAny(left);
            left.Remove(done);
            await done;
        }
    }

    /// <summary>Waits for a fetch without which the whole load fails.</summary>
    static async Task Require<T>(Task<(bool, T?)> fetch, string failure) where T : class
    {
        if (await fetch is not (true, not null))
            throw new InvalidOperationException(failure);
    }

    /// <summary>Runs a step that the player can do without. One that takes too long goes on by itself.</summary>
    /// <param name="what">How the log names it; null for a failure that is not worth a line.</param>
    static async Task Tolerate(string? what, Func<Task> step)
    {
        try
        {
            var work = step();
            if (!await work.EndsWithin(ServerHandler.ConnectRpcTimeoutMs / 1000.0))
                throw new TimeoutException("It takes too long.");
            await work;
        }
        catch (Exception error)
        {
            if (what is not null)
                Log.Warning(nameof(ConnectionService), $"{what}: {error.Message}");
        }
    }

    Task<(bool, PlayerInventory?)> FetchInventory() => allData.GetInventoryWithResult(showLoading: false, forceGet: true);

    async Task FetchThisPlayerInfo()
    {
        await FetchThisPlayer();
        await FetchBan();
    }

    Task FetchThisPlayer() => Require(allData.GetThisPlayerDataWithResult(forceFetch: true, showLoading: false), "Unable to fetch player data!");

    Task FetchBan() => Tolerate(null, allData.RefreshBanStatusAsync);

    /// <summary>Fetches the inbox, and deletes its invitations to parties, which are over by now.</summary>
    async Task FetchInbox()
    {
        await allData.GetNotifications(checkNotif: true, showLoading: true);
        await Tolerate(null, () => allData.DismissPartyInvitationsAsync());
    }

    async Task EnterClanChat()
    {
        allData.LoadChatsChannels();
        await allData.SetGroupChannleData();
        await allData.GetInGroupChannel();
        await Tolerate(null, () => ServiceLocator.Get<PartyDataHandler>().FlushPendingTerminationAsync());
    }
}

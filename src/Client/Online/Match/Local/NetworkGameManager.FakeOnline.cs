namespace Brelta.Client;

// A match that looks like an online one is decided here, but its fee and its rewards are real. The server hears of its
// beginning and of the player's place.
public sealed partial class NetworkGameManager
{
    /// <summary>The id under which the server knows the running match. Without one, the match was not paid for and brings nothing.</summary>
    public string? activeFakeOnlineGameId;

    /// <summary>The line was gone when the match began, so the server has surely not been asked.</summary>
    bool isFakeOnlineFeeDue;

    public void SetActiveFakeOnlineGameId(string? fakeOnlineGameId) => activeFakeOnlineGameId = fakeOnlineGameId;

    void ForgetFakeOnlineMatch() => (activeFakeOnlineGameId, isFakeOnlineFeeDue) = (null, false);

    /// <summary>Pays for the match. It lies on the disk by now, so whatever happens from here on, it can be taken up again.</summary>
    public async Task SpendStartGameMoney()
    {
        // The first turn may begin while the player is on the way home already.
        if (GameEnded)
            return;
        isFakeOnlineFeeDue = OpenSocket is null;
        if (isFakeOnlineFeeDue || handler is null)
            return;
        var mine = session;
        // An answer that is lost is not asked for again: that would be a second match. The server gives the fee back later.
        var id = await handler.StartFakeOnlineGameAsync();
        if (mine != session)
        {
            Data.RereadPlayer();
            return;
        }

        SetActiveFakeOnlineGameId(id);
        if (string.IsNullOrEmpty(id))
            return;
        TrySaveLocalStateOnPauseOrQuit();
        TryCompleteFirstLoginOnboarding();
        await SyncWalletCoinFromServer(logGameEntryAnalytics: true);
    }

    Task SpendStartGameMoneyIfDue() => isFakeOnlineFeeDue ? SpendStartGameMoney() : Task.CompletedTask;

    /// <summary>Tells the server of the place that the player has reached. Gives its answer, none when there was none.</summary>
    public async Task<string?> ClaimPlace(string gameId, int rank, int addingTessik)
    {
        var place = new OwedPlace { userId = GetNakamaUserId, gameId = gameId, rank = rank, addingTessik = addingTessik };
        await place.Keep();
        return await Claim(place);
    }

    static async Task<string?> Claim(OwedPlace place)
    {
        // The server knows the match. Had it forgotten it, a new one would pay the place a second time.
        var reply = await ServiceLocator.Get<ServerHandler>().SubmitFakeOnlineResultAsync(place.rank, place.addingTessik, place.gameId, retryOnGameNotStarted: false);
        if (!string.IsNullOrEmpty(reply))
            place.Forget();
        return reply;
    }

    /// <summary>The server hasn't answered for the place in this match yet.</summary>
    public bool IsPlaceOwed => OwedPlace.Of(GetNakamaUserId).Exists(place => place.gameId == activeFakeOnlineGameId);

    /// <summary>Claims what was left unanswered: the line was lost, or the window was closed.</summary>
    public async Task ClaimOwedPlaces()
    {
        foreach (var place in OwedPlace.Of(GetNakamaUserId))
        {
            if (Wire.TryParse(await Claim(place)) is { } row && !WireValues.ReadOptionalBool(row["already_granted"], false))
                Data.ApplyEndGameMinigameRewards(GameRewardsReader.ParseGameRewardsFromJToken(row["rewards"]));
        }
    }
}

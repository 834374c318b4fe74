namespace Brelta.Client;

// A match that looks like an online one is decided here, but its fee and its rewards are real. The server hears of its
// beginning and of the player's place.
public sealed partial class NetworkGameManager
{
    PaidMatch paidMatch = new();

    public string? activeFakeOnlineGameId => paidMatch.Id;

    public void SetActiveFakeOnlineGameId(string? fakeOnlineGameId) => paidMatch.Id = fakeOnlineGameId;

    void ForgetFakeOnlineMatch() => paidMatch = new PaidMatch();

    /// <summary>Pays for the match. It lies on the disk by now, so whatever happens from here on, it can be taken up again.</summary>
    public async Task SpendStartGameMoney()
    {
        // The first turn may begin while the player is on the way home already.
        if (GameEnded)
            return;
        var mine = session;
        await paidMatch.Pay(OpenSocket is null ? null : handler);
        if (mine != session)
        {
            Data.RereadPlayer();
            return;
        }

        if (string.IsNullOrEmpty(activeFakeOnlineGameId))
            return;
        TrySaveLocalStateOnPauseOrQuit();
        TryCompleteFirstLoginOnboarding();
        await SyncWalletCoinFromServer(logGameEntryAnalytics: true);
    }

    Task SpendStartGameMoneyIfDue() => paidMatch.IsFeeDue ? SpendStartGameMoney() : Task.CompletedTask;

    /// <summary>Tells the server of the place that the player has reached, also when the match is forgotten before it hears of it.</summary>
    public Task<GameOverResult?> ClaimPlace(int rank, int addingTessik, Func<string?, GameOverResult?> read) =>
        paidMatch.Claim(new OwedPlace { userId = GetNakamaUserId, rank = rank, addingTessik = addingTessik }, read);

    /// <summary>The server hasn't answered for the place in this match yet.</summary>
    public bool IsPlaceOwed => OwedPlace.Of(GetNakamaUserId).Exists(place => place.gameId == activeFakeOnlineGameId);

    /// <summary>Claims what was left unanswered: the line was lost, or the window was closed.</summary>
    public async Task ClaimOwedPlaces()
    {
        foreach (var place in OwedPlace.Of(GetNakamaUserId))
        {
            if (Wire.TryParse(await place.Claim()) is { } row && !WireValues.ReadOptionalBool(row["already_granted"], false))
                Data.ApplyEndGameMinigameRewards(GameRewardsReader.ParseGameRewardsFromJToken(row["rewards"]));
        }
    }
}

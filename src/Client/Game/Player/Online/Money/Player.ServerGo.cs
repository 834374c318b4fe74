namespace Brelta.Client;

// Every device adds the reward for the first tile itself, at the pawn's step on it. The server's figures for the wallet can come
// before that step or after it, and from before the reward or after it. Where they have the pawn says which.
public partial class Player
{
    /// <summary>The reward for passing the first tile, until the pawn steps on it.</summary>
    int pendingPassGoAmount;

    bool authoritativePassGoFxShown;
    bool hasHeardOfPassGo;

    /// <summary>The pawn was quicker than the news of its reward.</summary>
    bool hasPassedGoUnpaid;

    /// <summary>Where the pawn's first walk of the turn began. No turn leads around the whole board, so a lower tile lies past the first one.</summary>
    int tileBeforeWalks = NoTile;

    /// <summary>The server has moved the pawn past the first tile, and its figures hold the reward from then on.</summary>
    bool isPastGoOnServer;

    /// <summary>The figure that the wallet was last set to holds the reward.</summary>
    bool isPassGoInWallet;

    public void ApplyPassGoFromServer(int amount)
    {
        hasHeardOfPassGo = true;
        QueuePassGoReward(amount);
        if (hasPassedGoUnpaid)
            TryConsumePassGoRewardOnStep();
    }

    void QueuePassGoReward(int amount)
    {
        if (amount > 0 && !isInJail)
            pendingPassGoAmount = amount;
    }

    /// <summary>Pays the reward when the pawn steps on the first tile: once a turn, and never on the way to jail.</summary>
    void TryConsumePassGoRewardOnStep()
    {
        if (isInJail || isGoinToJail)
            return;
        hasPassedGoUnpaid = pendingPassGoAmount < 1;
        if (!hasPassedGoUnpaid && TryShowPassGoFxOnce())
            PresentPassGoRewardEconomy(pendingPassGoAmount, mutateWallet: !isPassGoInWallet, EconomyDedupeKeyPassGo(SeatKey, pendingPassGoAmount));
    }

    bool TryShowPassGoFxOnce()
    {
        var isFirst = !authoritativePassGoFxShown;
        authoritativePassGoFxShown = true;
        return isFirst;
    }

    void NoteTileBeforeWalks()
    {
        if (tileBeforeWalks == NoTile)
            tileBeforeWalks = GetPawnIndex;
    }

    /// <summary>The server tells that the pawn sets off. The news of a reward has come before.</summary>
    public void NoteServerWalk() => isPastGoOnServer |= hasHeardOfPassGo;

    void NoteServerPawnForGo(int tileId) => isPastGoOnServer = tileId < (tileBeforeWalks >= 0 ? tileBeforeWalks : GetPawnIndex);

    void CountPassGoOnceWithFigure(bool keepsWalk)
    {
        isPassGoInWallet = isPastGoOnServer;
        if (authoritativePassGoFxShown && !isPassGoInWallet && keepsWalk)
            ChangeMoney(pendingPassGoAmount);
    }

    void ForgetPassGo()
    {
        pendingPassGoAmount = 0;
        tileBeforeWalks = NoTile;
        authoritativePassGoFxShown = hasHeardOfPassGo = hasPassedGoUnpaid = isPastGoOnServer = isPassGoInWallet = false;
    }
}

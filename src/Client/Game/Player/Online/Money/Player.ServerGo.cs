namespace Brelta.Client;

// Every device adds the reward for the first tile itself, at the pawn's step on it. The server's news of the reward, and its
// figures for the wallet, can come before that step or after it.
public partial class Player
{
    /// <summary>The reward, waiting for the step.</summary>
    int pendingPassGoAmount;

    bool authoritativePassGoFxShown;
    bool hasHeardOfPassGo;

    /// <summary>The pawn was quicker than the news of its reward.</summary>
    bool hasPassedGoUnpaid;

    /// <summary>The pawn is slower than a figure that holds the reward already.</summary>
    bool isPassGoInWallet;

    /// <summary>The reward was added ahead of the server, and a figure from before the walk has taken it away again.</summary>
    bool wasPassGoOverwritten;

    public void ApplyPassGoFromServer(int amount)
    {
        if (wasPassGoOverwritten && !isPassGoInWallet)
            RecieveMoney(amount, isFromBank: true, playFx: false);
        (hasHeardOfPassGo, wasPassGoOverwritten) = (true, false);
        QueuePassGoReward(amount);
        if (hasPassedGoUnpaid)
            TryConsumePassGoRewardOnStep();
    }

    void QueuePassGoReward(int amount)
    {
        if (amount > 0 && !isInJail)
            pendingPassGoAmount = amount;
    }

    /// <summary>Once a turn, and never on the way to jail.</summary>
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

    /// <summary>A figure for this seat is one for its partner too.</summary>
    void NoteServerFigureForWallet()
    {
        if (Manager?.thisPlayer is { hasHeardOfPassGo: false } own && (own == this || own.IsSameTeamAs(this)))
            own.wasPassGoOverwritten = own.authoritativePassGoFxShown;
    }

    void NotePassGoIsInWallet() => isPassGoInWallet = true;

    void ForgetPassGo()
    {
        pendingPassGoAmount = 0;
        authoritativePassGoFxShown = hasHeardOfPassGo = hasPassedGoUnpaid = isPassGoInWallet = wasPassGoOverwritten = false;
    }
}

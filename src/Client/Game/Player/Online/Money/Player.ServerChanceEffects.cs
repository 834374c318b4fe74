namespace Brelta.Client;

// What a card of the server does. The person takes it, and what it says shows at once; the server's message about it is then
// known already.
public partial class Player
{
    /// <summary>The steps of the cards that were walked ahead of the server. Each waits for its message, however late that is.</summary>
    readonly Queue<int> predictedChanceWalks = [];

    /// <summary>The ledger's key of a payment that was shown ahead of the server, whose amount may be less than the card's.</summary>
    string? predictedChanceSpendKey;

    /// <summary>The pawn has set off for the last card, and no other has been named since.</summary>
    bool hasWalkedChanceCard;

    /// <summary>A card was taken, and the pawn hasn't arrived yet.</summary>
    public bool IsAwaitingChanceMoveWalk { get; private set; }

    void RequestPayForChance(int value)
    {
        ToastInsufficientMoneyIfCantAfford(ResolveChanceSpendObligation(value));
        if (AcceptChanceCard())
            TryApplyPredictedChanceSpendLocally(value);
    }

    /// <summary>What the card asks for, where the message doesn't say.</summary>
    public int ResolveChanceSpendObligation(int serverAmount) => serverAmount >= 1 ? serverAmount : Math.Max(0, pinnedChancePreview?.Value ?? 0);

    public bool TryApplyPredictedChanceSpendLocally(int value)
    {
        var due = ResolveChanceSpendObligation(value);
        if (!PredictPayment(due, logType.LooseMoneyByChance, new() { DedupeKey = EconomyDedupeKeyChanceSpend(due) }))
            return false;
        predictedChanceSpendKey = EconomyDedupeKeyChanceSpend(due);
        PutChanceCardAway();
        return true;
    }

    void ApplyChanceSpendBroadcast(int serverPaid)
    {
        // The card that is known here may have been drawn again on the payer's device, so the server's amount goes first.
        var due = ResolveChanceSpendObligation(serverPaid);
        var paid = ResolveAuthoritativePaidAmount(serverPaid, due);
        PresentPayment(paid, due, logType.LooseMoneyByChance, new() { DedupeKey = predictedChanceSpendKey ?? EconomyDedupeKeyChanceSpend(paid), MutateWallet = false });
        PutChanceCardAway();
        OnLandingSettledByServer();
    }

    void RecieveServerChance(int value, bool serverMessage)
    {
        if (serverMessage)
        {
            PresentChanceReceipt(value, mutateWallet: false);
            OnLandingSettledByServer();
        }
        else if (AcceptChanceCard())
        {
            TryApplyPredictedChanceReceiveLocally(value);
        }
    }

    public bool TryApplyPredictedChanceReceiveLocally(int value)
    {
        if (value >= 1)
            PresentChanceReceipt(value, mutateWallet: true);
        return value >= 1;
    }

    void PresentChanceReceipt(int value, bool mutateWallet)
    {
        EconomyReceive(value, logType.GetMoneyByChance, new() { DedupeKey = EconomyDedupeKeyChanceReceive(value), MutateWallet = mutateWallet });
        PutChanceCardAway();
    }

    void RequestMoveForChance(int steps)
    {
        if (AcceptChanceCard())
            TryApplyPredictedChanceMoveLocally(steps);
    }

    public bool TryApplyPredictedChanceMoveLocally(int amount)
    {
        if (amount < 1 || isBroke)
            return false;
        predictedChanceWalks.Enqueue(amount);
        AddLog(logType.MoveByChance, amount);
        WalkChanceCard(amount, NoTile);
        return true;
    }

    public void ApplyChanceMoveCardBroadcast(int amount)
    {
        NoteServerWalk();
        if ((predictedChanceWalks.TryDequeue(out var predicted) && predicted == amount) || amount < 1 || isBroke || IsEchoOfChanceWalk(amount))
            return;
        AddLog(logType.MoveByChance, amount);
        WalkChanceCard(amount, NoTile);
    }

    /// <summary>Whether a card's steps are told again while the pawn is making them. They are a second card only where they lead to one.</summary>
    bool IsEchoOfChanceWalk(int steps) => walkInFlight is { IsByCard: true } walk && walk.Steps == steps
        && board.ResolveDestinationTileForMove(pawn, steps)?.GetTileType() != TileType.Chance;

    /// <summary>The server has answered that a card moves the pawn; the walk comes with its own message.</summary>
    public void MarkAwaitingChanceMoveWalk() => IsAwaitingChanceMoveWalk |= !hasWalkedChanceCard;

    void WalkChanceCard(int steps, int landingTileId)
    {
        // The card is spent: a second one at the end of the walk has to come from the server.
        PutChanceCardAway();
        IsAwaitingChanceMoveWalk = hasWalkedChanceCard = true;
        var walk = new ServerWalk(steps, landingTileId, IsByCard: true);
        BeginMoveSessionWalk(AuthoritativeMoveKind.Chance, walk, lastAppliedRollSeq);
        QueueServerWalk(walk, lastBcast23AnimatedRollSeq);
    }

    /// <summary>
    /// Called when the pawn has arrived where a card sent it. What lies there is the person's to decide again, even after a
    /// time-out.
    /// </summary>
    void OnChanceWalkArrived()
    {
        IsAwaitingChanceMoveWalk = false;
        TakeTurnBackFromServer();
    }

    /// <summary>Another card was named. It can be walked, unless the pawn is still on its way for the last one.</summary>
    void ClearOrchestratedChanceMoveWalkCommitted() => hasWalkedChanceCard &= HasWalkAhead;

    void ForgetChanceWalk()
    {
        IsAwaitingChanceMoveWalk = hasWalkedChanceCard = false;
        predictedChanceSpendKey = null;
        ClearOrchestratedChanceDedupeKey();
        predictedChanceWalks.Clear();
    }
}

namespace Brelta.Client;

// Every payment of the rules passes here: money, line in the event log and flying bills belong together.
public partial class Player
{
    /// <summary>Pays another seat, or the bank when there is none or it is broke. What the seat hasn't got is not paid.</summary>
    public void EconomySpend(int amount, logType log, EconomyOptions options = default)
    {
        if (amount < 1 || EconomyAlreadyConsumed(options.DedupeKey))
            return;
        EconomyMarkConsumed(options.DedupeKey, amount);
        ExplainFigure();
        var paid = options.MutateWallet ? Math.Min(amount, Wallet) : amount;
        var peer = options.Peer is { isBroke: false } ? options.Peer : null;
        if (options.MutateWallet && paid >= 1)
        {
            SpendMoney(paid, playFx: peer is null);
            peer?.RecieveMoney(paid, isFromBank: false, playFx: false);
        }

        if (!options.SuppressLog)
            AddLog(log, paid >= 1 ? paid : amount, options with { Peer = peer });
        if (peer is not null)
            PlayPeerMoneyTransferFx(peer, paid);
        else if (!options.MutateWallet)
            PlaySpendMoneyFxOnly(paid);
    }

    /// <summary>Receives from the bank.</summary>
    public void EconomyReceive(int amount, logType log, EconomyOptions options = default)
    {
        if (amount < 1 || isBroke || EconomyAlreadyConsumed(options.DedupeKey))
            return;
        EconomyMarkConsumed(options.DedupeKey, amount);
        if (options.MutateWallet)
            RecieveMoney(amount, isFromBank: true, playFx: true);
        else
            PlayReceiveMoneyFxOnly(amount, fromBank: true);
        AddLog(log, amount, options);
    }

    public void PlaySpendMoneyFxOnly(int amount)
    {
        if (amount >= 1)
            playerDisplay.Live()?.PlaySpendMoneyFx(amount);
    }

    public void PlayReceiveMoneyFxOnly(int amount, bool fromBank)
    {
        if (amount >= 1 && !isBroke)
            playerDisplay.Live()?.PlayReceiveMoneyFx(amount, fromBank);
    }

    /// <summary>Between partners the money stays in their safe.</summary>
    public bool ShouldUsePeerMoneyTransferFx(Player? receiver) => receiver is { isBroke: false } && !IsSameTeamAs(receiver);

    /// <summary>False when no bills fly.</summary>
    public bool PlayPeerMoneyTransferFx(Player receiver, int amount)
    {
        if (amount < 1 || !ShouldUsePeerMoneyTransferFx(receiver))
            return false;
        if (PlaysInTeams)
        {
            Manager!.PlayTeamMoneyTransfer(config.side, receiver.config.side, amount);
            return true;
        }

        PlaySpendMoneyFxOnly(amount);
        receiver.PlayReceiveMoneyFxOnly(amount, fromBank: false);
        return true;
    }

    bool AddLog(logType log, int value, EconomyOptions options = default) =>
        LogManager.Instance?.AddLog(log, value, this, options.City, options.Peer, options.Tile) ?? true;
}

namespace Brelta.Client;

// Every payment of the rules passes here: money, line in the event log and flying bills belong together.
public partial class Player
{
    /// <summary>Pays another seat, or the bank when there is none or it is broke. What the seat hasn't got is not paid.</summary>
    public void EconomySpend(int amount, logType log, EconomyOptions options = default)
    {
        var paid = options.MutateWallet ? Math.Min(amount, Wallet) : amount;
        if (paid < 1 || !ledger.TryEnter(options.DedupeKey))
            return;
        var peer = options.Peer is { isBroke: false } ? options.Peer : null;
        if (options.MutateWallet)
            SpendMoney(paid, playFx: peer is null);
        else if (peer is null)
            playerDisplay.Live()?.PlaySpendMoneyFx(paid);
        if (!options.SuppressLog)
            AddLog(log, paid, options with { Peer = peer });
        if (peer is null)
            return;
        if (options.MutateWallet)
            peer.RecieveMoney(paid, isFromBank: false, playFx: false);
        if (!IsSameTeamAs(peer))
            PlayPeerMoneyTransferFx(peer, paid);
    }

    /// <summary>Receives from the bank.</summary>
    public void EconomyReceive(int amount, logType log, EconomyOptions options = default)
    {
        if (amount < 1 || isBroke || !ledger.TryEnter(options.DedupeKey))
            return;
        if (options.MutateWallet)
            RecieveMoney(amount, isFromBank: true, playFx: true);
        else
            playerDisplay.Live()?.PlayReceiveMoneyFx(amount, fromBank: true);
        AddLog(log, amount, options);
    }

    void PlayPeerMoneyTransferFx(Player receiver, int amount)
    {
        if (PlaysInTeams)
        {
            Manager!.teamMoneyFxRouter.Live()?.PlayTransfer(config.side, receiver.config.side, amount);
            return;
        }

        playerDisplay.Live()?.PlaySpendMoneyFx(amount);
        receiver.playerDisplay.Live()?.PlayReceiveMoneyFx(amount, fromBank: false);
    }

    bool AddLog(logType log, int value, EconomyOptions options = default) =>
        LogManager.Instance?.AddLog(log, value, this, options.City, options.Peer, options.Tile) ?? true;
}

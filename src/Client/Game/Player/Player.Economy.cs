namespace Brelta.Client;

// Every payment of the rules passes here: money, line in the event log and flying bills belong together.
public partial class Player
{
    /// <summary>Pays another seat, or the bank when there is none or it is broke. What the seat hasn't got is not paid.</summary>
    public void EconomySpend(int amount, logType log, EconomyOptions options = default)
    {
        var paid = Math.Min(amount, Wallet);
        if (paid < 1)
            return;
        if (options.Peer is { isBroke: true })
            options = options with { Peer = null };
        SpendMoney(paid, playFx: options.Peer is null);
        AddLog(log, paid, options);
        if (options.Peer is not { } peer)
            return;
        peer.RecieveMoney(paid, isFromBank: false, playFx: false);
        if (!IsSameTeamAs(peer))
            PlayPeerMoneyTransferFx(peer, paid);
    }

    /// <summary>Receives from the bank.</summary>
    public void EconomyReceive(int amount, logType log, EconomyOptions options = default)
    {
        if (amount < 1 || isBroke)
            return;
        RecieveMoney(amount, isFromBank: true, playFx: true);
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

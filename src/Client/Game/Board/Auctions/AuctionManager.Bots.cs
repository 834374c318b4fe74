namespace Brelta.Client;

// The bots of a match that this device runs: now and then each of them raises, gives up or waits on.
public sealed partial class AuctionManager
{
    readonly HashSet<int> botsWithPendingAction = [];

    public float minBotDecisionDelay = AuctionRules.MinBotDecisionSeconds;
    public float maxBotDecisionDelay = AuctionRules.MaxBotDecisionSeconds;
    public float botBidChance = AuctionRules.BotBidChance;
    public float botGiveUpChance = AuctionRules.BotGiveUpChance;

    void ResetBotSchedules()
    {
        botsWithPendingAction.Clear();
        if (!IsAuthority || currentAuction is not { } auction)
            return;
        foreach (var participant in auction.Participants.Values.Where(participant => !participant.GaveUp))
            ScheduleBotAuctionAction(participant.Player);
    }

    void ScheduleBotAuctionAction(Player bot)
    {
        if (!IsAuthority || !HasActiveAuction || !bot.IsBot || !bot.IsServerBot || !botsWithPendingAction.Add(bot.id))
            return;
        var delay = Host.Random.Between(minBotDecisionDelay, maxBotDecisionDelay);
        bot.BotPlay(() =>
        {
            botsWithPendingAction.Remove(bot.id);
            ExecuteBotAuctionAction(bot);
        }, delay);
    }

    void ExecuteBotAuctionAction(Player bot)
    {
        if (!IsAuthority || awaitingAuctionResolved || currentAuction?.ParticipantOf(bot) is not { GaveUp: false } participant)
            return;
        // It would bid against its own purse, or leave the tile to others for the bid below.
        if (currentAuction.IsLedBySideOf(participant))
        {
            ScheduleBotAuctionAction(bot);
            return;
        }

        var mood = Host.Random.NextSingle();
        if (!bot.CanSpendMoney(participant.Bid + bidStep) || (mood > botBidChance && mood <= botBidChance + botGiveUpChance))
        {
            TryGiveUp(bot);
            return;
        }

        if (mood <= botBidChance)
            TryRaiseBid(bot, serverMessage: false, out _);
        ScheduleBotAuctionAction(bot);
    }
}

/*
 * A throw runs through SendThrowingItem into Throw, which finds item and target, collects payment,
 * and then plays, reports and animates it. A throw that a server message brings takes the same
 * path, but is neither paid for nor reported again. PayForThrow takes a ticket before coins and
 * starts the settlement without waiting for the answer, so a refusal gives back the ticket or the
 * coins but does not stop the throw.
 */
namespace Brelta.Client;

// Things that players throw at each other's cards. The first of a kind may be free; then they cost coins.
public partial class Player
{
    /// <summary>How many throws of an item the seat has free.</summary>
    public int ThrowTicketsOf(int itemId) => Math.Max(0, Tickets.realTimeGifts.GetValueOrDefault(itemId));

    public void OpenThrowingItemsForTarget(Player target)
    {
        if (isThisPlayer && PlaysWithOthers)
            GameUICache.GetOrLoadSync<ThrowingItemsPanel>()?.OpenForTarget(this, target);
    }

    /// <param name="onComplete">Receives the number of free throws that are left.</param>
    public void SendThrowingItem(int throwingItemId, string targetUserId, bool serveressage = false, Action<int>? onComplete = null) =>
        Run(() => Throw(throwingItemId, targetUserId.Trim(), isOwn: !serveressage, onComplete));

    async Task Throw(int itemId, string targetUserId, bool isOwn, Action<int>? onComplete)
    {
        if (GameThrowingItemCatalog.Instance.GetById(itemId) is not { } item)
        {
            if (isThisPlayer)
                Refuse("game.invalid_throwable_item");
            return;
        }

        // The target is looked up before payment, so an unknown one costs nothing; onComplete is
        // not called then.
        if (Manager?.FindPlayerByUserId(targetUserId) is not { } target)
            return;
        if (isOwn && !await PayForThrow(item, itemId))
            return;

        if (item.startSoundName != "")
            AudioManager.Play(item.startSoundName);
        if (isOwn)
            TrySetState(OpCodes.SendThrowingItem, MatchDataJson.SendThrowingItem(itemId, targetUserId, GetThisPlayerUserId));
        // Read after payment: of 3 free throws 2 are left, and an own throw paid with coins
        // reports 0.
        var left = ThrowTicketsOf(itemId);
        if (target.playerDisplay.Live() is { } card)
            playerDisplay.Live()?.ThrowItem(item, card, left, () => card.ApplyThrowingItemIcon(item));
        onComplete?.Invoke(left);
    }

    async Task<bool> PayForThrow(ThrowingItemConfig item, int itemId)
    {
        if (await Data.GetThisPlayerData() is not { } record)
            return false;
        if (TryConsumeSessionRealtimeGiftTicketLocally(itemId, out var before))
        {
            // The count from ahead of the deduction is kept, so a refusal sets it back, say from 2
            // to 3.
            SettleTicket(Data.UpdateRealtimeGift(itemId, -1), () => Tickets.realTimeGifts[itemId] = before, item.itemName, "SendThrowingItem");
            return true;
        }

        if (!Data.IsEnough(record.coin, item.price))
        {
            Refuse("common.don_t_have_enough_coins");
            return false;
        }

        Spend(Price_Kind.Coin, item.price, Data.SpendCoinForThrowingItem(itemId, item.price));
        AnalyticsManager.Instance?.LogSpendForFeature("coin", item.price, "SendThrowingItem");
        return true;
    }
}

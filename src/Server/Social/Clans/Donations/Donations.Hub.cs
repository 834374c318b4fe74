/*
 * Answers the read-only calls about donations: the rules, a clan's hub and its monthly totals. The
 * hub joins stored requests, the viewer's stock and cooldown, and the same test for asking that
 * the action itself uses. Each request is formed for the viewer, so flags such as who may donate
 * differ between players.
 */
namespace Brelta.Server;

// What is read of a clan's donations.
public sealed partial class Donations
{
    const int CompletedShown = 10;

    [Call("get_donation_config")]
    object Config() => new { success = true, config = Content.Tree<DonationRules>("donations") };

    [Call("donation_get_hub")]
    object Hub(Request call)
    {
        var viewer = call.Account;
        var clanId = call.Text("clanId");
        if (!Get<Clans>().IsMember(viewer.Id, clanId))
            throw No(viewer, "NOT_IN_CLAN");
        // Somebody else's filled request is left out, as nobody but its requester can act on it.
        // ActiveIn's order survives, so the pin below is the newest one left, or null if there is
        // none.
        var active = ActiveIn(clanId).FindAll(request => request.status == DonationRequest.Open || request.requesterId == viewer.Id);
        // Cancelled requests don't appear. Later updates keep a row's rowid, so the order is that
        // of asking, not of collecting.
        var completed = Db.List<DonationRequest>(
            $"SELECT json FROM donation_requests WHERE clan_id = {clanId} AND status = {DonationRequest.Collected} ORDER BY rowid DESC LIMIT {CompletedShown}");
        var pin = active.FirstOrDefault();
        var obstacle = ObstacleToAsking(viewer, clanId);
        var cooldown = CooldownOf(viewer);
        // The unseen count takes in what the viewer can give to or collect: with a stranger's open
        // request, an own open one and an own filled one, it is 2.
        return new
        {
            success = true,
            config = Content.Tree<DonationRules>("donations"),
            inventory = StockOf(viewer.Player),
            activeRequests = active.Select(request => request.Form(viewer)).ToArray(),
            completedRequests = completed.Select(request => request.Form(viewer)).ToArray(),
            myCooldownEndsAt = cooldown > UnixNow ? cooldown : (long?)null,
            // The cooldown is told by its end alone: a game frees its rows then without asking again.
            canCreateRequest = obstacle is null or "COOLDOWN",
            createDisabledReason = obstacle,
            pinRequestId = pin?.requestId,
            pinMessageId = pin?.channelMessageId,
            pinRequesterName = pin?.requesterName,
            pinType = pin?.type,
            unseenDonateActivity = active.Count(request => request.ObstacleFor(viewer.Id) is null || request.CanBeCollectedBy(viewer.Id)),
            clanMonthlyDonations = CountsOf(clanId).Values.Sum(),
        };
    }

    [Call("donation_get_clan_stats")]
    object Statistics(Request call)
    {
        var clan = Get<Clans>().Find(call.Text("clanId")) ?? throw new Refusal("CLAN_NOT_FOUND");
        var counts = CountsOf(clan.id);
        return new { success = true, clanId = clan.id, monthKey = ThisMonth, monthlyDonationsTotal = counts.Values.Sum(), memberMonthlyDonations = counts };
    }

    /// <summary>
    /// The table's primary key allows one row per player and month, so no key comes up twice.
    /// Players who gave nothing this month are absent, and an empty result sums to 0.
    /// </summary>
    Dictionary<string, int> CountsOf(string clanId) =>
        Db.List($"SELECT user_id, count FROM donation_counts WHERE clan_id = {clanId} AND month = {ThisMonth}", row => (row.Text(0), row.Int(1))).ToDictionary();

    static object StockOf(PlayerRecord player) => new { player.ticketInventory.reroll, player.ticketInventory.redraw, escape = player.prisonEscapeCardCount, player.gem };
}

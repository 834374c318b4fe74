/*
 * Runs the four donation actions: asking, giving, collecting and cancelling. All go through Once,
 * which looks for a stored answer, checks that the player may act, runs the action and stores its
 * answer. The actions check their own conditions and leave the changes to Open, Give and Close.
 * Refusals are thrown as exceptions, so they skip the storing and the same action id can be tried
 * again.
 */
namespace Brelta.Server;

// What members ask for. A refusal is a sentence in their language, with its code beside it.
public sealed partial class Donations
{
    /// <summary>
    /// The memory is 604800 seconds. Old answers are deleted when the same player completes a new
    /// action, so one may be found for longer than that.
    /// </summary>
    const int MaxActionIdLength = 64, SecondsToRememberAnswers = 7 * 24 * 3600;

    bool IsOn => Rules.enabled && Get<GameConfiguration>().Switches.HasDonations;

    [Call("donation_create_request")]
    string Ask(Request call) => Once(call, (member, clanId) =>
    {
        var kind = Array.Find(Rules.types, kind => kind.id == call.Text("type")) ?? throw No(member, "INVALID_REQUEST");
        return ObstacleToAsking(member, clanId) is { } obstacle ? throw No(member, obstacle) : Answer(member, Open(member, clanId, kind));
    });

    [Call("donation_donate")]
    string Donate(Request call) => Once(call, (donor, clanId) =>
    {
        var request = Named(call, clanId);
        var payWith = call.Text("payWith");
        // The request's own obstacle wins over any trouble with payment. Gems count only if the
        // request was made with that option; its stored price is used, and having exactly that
        // much is enough: at a price of 30, 30 gems pass and 29 don't.
        var obstacle = request.ObstacleFor(donor.Id) ?? payWith switch
        {
            "gem" when request.payWithGemAvailable => donor.Player.gem < request.gemCost ? "NOT_ENOUGH_GEMS" : null,
            "gem" => "NO_TICKET",
            "ticket" => request.OwnedBy(donor.Player) < 1 ? "NO_TICKET" : null,
            _ => "INVALID_REQUEST",
        };
        if (obstacle is not null)
            throw No(donor, obstacle);

        // Kept before Give, which adds the experience to this same player record.
        var previousXp = donor.Player.xp;
        var previousLevel = donor.Player.level;
        Give(donor, request, withGems: payWith == "gem");
        var answer = Answer(donor, request);
        answer["xpGranted"] = request.xpReward;
        answer["previousXp"] = previousXp;
        answer["previousLevel"] = previousLevel;
        answer["newXp"] = donor.Player.xp;
        answer["newLevel"] = donor.Player.level;
        answer["levelUpThreshold"] = donor.Player.levelUpThreshold;
        return answer;
    });

    [Call("donation_collect")]
    string Collect(Request call) => CloseOwn(call, DonationRequest.Filled, otherwise: "NOTHING_TO_COLLECT");

    [Call("donation_cancel_request")]
    string Cancel(Request call) => CloseOwn(call, DonationRequest.Open, otherwise: "NOT_CANCELLABLE");

    string CloseOwn(Request call, string status, string otherwise) => Once(call, (member, clanId) =>
    {
        var request = Named(call, clanId);
        // Close changes this same object, so the answer below already shows the new status. The
        // status demanded here decides whether Close collects or cancels.
        Close(request.requesterId == member.Id && request.status == status ? request : throw No(member, otherwise));
        return Answer(member, request);
    });

    /// <summary>An action that was done before gets its first answer, and moves nothing.</summary>
    string Once(Request call, Func<Account, string, JsonObject> act)
    {
        var member = call.Account;
        var clanId = call.Text("clanId");
        var actionId = call.Text("clientActionId");
        // Looked up before any check, so a repeat is answered even if the player has since left
        // the clan. The key is player and action id without the kind of action, so each new action
        // needs a new id.
        if (Db.One<string>($"SELECT json FROM donation_answers WHERE user_id = {member.Id} AND action_id = {actionId}") is { } first)
            return first;
        var obstacle = actionId.Length is 0 or > MaxActionIdLength ? "INVALID_REQUEST"
            : !IsOn ? "DONATIONS_DISABLED"
            : !Get<Clans>().IsMember(member.Id, clanId) ? "NOT_IN_CLAN"
            : null;
        var answer = ServerJson.Write(obstacle is null ? act(member, clanId) : throw No(member, obstacle));
        Db.Run($"DELETE FROM donation_answers WHERE user_id = {member.Id} AND time < {UnixNow - SecondsToRememberAnswers}");
        Db.Run($"INSERT INTO donation_answers VALUES ({member.Id}, {actionId}, {UnixNow}, {answer})");
        return answer;
    }

    /// <summary>
    /// Also read by the hub, to tell why asking is barred. A filled request counts towards the
    /// player's limit until it is collected, but not towards the clan's, where only open ones count
    /// and a limit of 0 means none.
    /// </summary>
    string? ObstacleToAsking(Account member, string clanId)
    {
        var active = ActiveIn(clanId);
        return !IsOn ? "DONATIONS_DISABLED"
            : UnixNow < CooldownOf(member) ? "COOLDOWN"
            : active.Count(request => request.requesterId == member.Id) >= Rules.maxOpenRequestsPerPlayer ? "REQUEST_PENDING"
            : Rules.maxOpenRequestsPerClan > 0 && active.Count(request => request.status == DonationRequest.Open) >= Rules.maxOpenRequestsPerClan ? "TOO_MANY_REQUESTS"
            : null;
    }

    /// <summary>
    /// A request of another clan is treated as unknown; Once has checked membership only for the
    /// clan named in the call.
    /// </summary>
    DonationRequest Named(Request call, string clanId) =>
        Find(call.Text("requestId")) is { } request && request.clanId == clanId ? request : throw No(call.Account, "REQUEST_NOT_FOUND");

    JsonObject Answer(Account member, DonationRequest request) => ServerJson.Tree(
        new { success = true, request = request.Form(member), inventory = StockOf(member.Player), chatMessage = MessageOf(request, member), player = member.Player });

    Refusal No(Account member, string code) => new(Sentence(member, code), new { errorCode = code });
}

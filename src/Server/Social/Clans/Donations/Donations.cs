/*
 * Carries a ticket request from asking to its end. Open makes it, Give adds one ticket at a time
 * until it is Filled, and Close makes a filled one Collected and an open one Cancelled. Change
 * handles each step after the first: it sets the status, rewrites the chat message and calls Keep,
 * which stores the request and notifies the clan. Settle closes a leaving member's requests, and
 * Forget clears those of a deleted clan.
 */
namespace Brelta.Server;

/// <summary>The tickets that clan members ask of each other. Each request has one message in the chat, which follows it.</summary>
public sealed partial class Donations : Feature
{
    const int DonationNotice = 117;

    /// <summary>It belongs to the player, so neither cancelling nor another clan shortens it.</summary>
    [StoredAs("donation_cooldown")]
    sealed class Cooldown
    {
        /// <summary>
        /// Unix seconds, set by Open.
        /// </summary>
        public long until;
    }

    /// <summary>
    /// The status stands both in its own column, for queries, and inside the JSON, from which
    /// requests are read back. Keep writes the two together; an update to one alone would make them
    /// disagree.
    /// </summary>
    public override Schema Tables => new("donations", """
        CREATE TABLE donation_requests (id TEXT PRIMARY KEY, clan_id TEXT NOT NULL, status TEXT NOT NULL, json TEXT NOT NULL);
        CREATE INDEX donation_requests_clan ON donation_requests (clan_id, status);
        CREATE TABLE donation_counts (clan_id TEXT NOT NULL, month TEXT NOT NULL, user_id TEXT NOT NULL, count INTEGER NOT NULL, PRIMARY KEY (clan_id, month, user_id));
        CREATE TABLE donation_answers (user_id TEXT NOT NULL, action_id TEXT NOT NULL, time INTEGER NOT NULL, json TEXT NOT NULL, PRIMARY KEY (user_id, action_id));
        """);

    public DonationRules Rules => Content.Read<DonationRules>("donations");

    long CooldownOf(Account member) => EndOfPause(member.Own<Cooldown>().until, Rules.requestCooldownSeconds);

    /// <summary>
    /// Give writes and the statistics read under this key, so counting starts afresh when it
    /// changes. Rows of past months stay until the clan is deleted.
    /// </summary>
    string ThisMonth => Tehran.MonthKey(Today);

    public DonationRequest? Find(string requestId) => Db.One<DonationRequest>($"SELECT json FROM donation_requests WHERE id = {requestId}");

    /// <summary>The requests that wait for a donor or for their requester, newest first.</summary>
    public List<DonationRequest> ActiveIn(string clanId) => Db.List<DonationRequest>(
        $"SELECT json FROM donation_requests WHERE clan_id = {clanId} AND status IN ({DonationRequest.Open}, {DonationRequest.Filled}) ORDER BY rowid DESC");

    /// <summary>Makes a request, without any check.</summary>
    public DonationRequest Open(Account requester, string clanId, DonationRules.Kind kind)
    {
        var channel = ChatChannel.OfGroup(clanId);
        // Price, gem option, slots and experience are copied from the rules, so a later change to
        // those leaves this request as it was. The cooldown's end goes both into the request and
        // into the player's own record.
        var request = new DonationRequest
        {
            requestId = NewId(),
            clanId = clanId,
            channelId = channel.Id,
            requesterId = requester.Id,
            requesterName = requester.Player.playerName,
            type = kind.id,
            slotsTotal = kind.slotsDefault,
            gemCost = Rules.allowGemFallback ? kind.gemCost : 0,
            payWithGemAvailable = Rules.allowGemFallback,
            xpReward = Rules.xpPerDonate,
            createdAt = UnixNow,
            cooldownUntil = requester.Own<Cooldown>().until = UnixNow + Rules.requestCooldownSeconds,
        };
        // Posted before it is kept, because the message's id is known only then and must be
        // stored: Change needs it to find the message again.
        request.channelMessageId = Get<Channels>().Post(channel, requester.Id, MessageOf(request, viewer: null)).Id;
        Keep(request, "created");
        return Raise(new DonationRequested(request)).Request;
    }

    /// <summary>Refuses only a donor who can't pay.</summary>
    public void Give(Account donor, DonationRequest request, bool withGems)
    {
        // The payment comes first, so that a refused donor leaves no gift, count or experience
        // behind.
        donor.Book("donation_donate", withGems ? Goods.Gems(request.gemCost) : request.Tickets(1));
        donor.AddExperience(request.xpReward);
        // slotsFilled is the length of this list, so the gift must be added before the test for a
        // full request below.
        request.donations.Add(new(donor.Id, donor.Player.playerName, withGems ? "gem" : "ticket", amount: 1, request.xpReward, UnixNow));
        Db.Run($"INSERT INTO donation_counts VALUES ({request.clanId}, {ThisMonth}, {donor.Id}, 1) ON CONFLICT DO UPDATE SET count = count + 1");
        // With 3 slots, the first two gifts leave it Open and the third makes it Filled. Change is
        // called even if the status stays, since the message and the version must follow each
        // gift.
        Change(request, request.slotsFilled >= request.slotsTotal ? DonationRequest.Filled : DonationRequest.Open, "donated", donor);
    }

    /// <summary>What has been given goes to the requester, also of a request that is taken back.</summary>
    void Close(DonationRequest request)
    {
        // An open request with 2 of 5 slots filled pays its requester 2 tickets on cancelling;
        // without gifts there is nothing to book.
        if (request.slotsFilled > 0)
            Accounts[request.requesterId].Book("donation_collect", reward: request.Tickets(request.slotsFilled));
        if (request.status == DonationRequest.Filled)
            Change(request, DonationRequest.Collected, "collected");
        else
            Change(request, DonationRequest.Cancelled, "cancelled");
    }

    /// <summary>
    /// The status and version must be set first, as both the message and the stored row are made
    /// from the request. It must already have been posted, since the message is taken to exist.
    /// </summary>
    void Change(DonationRequest request, string status, string happening, Account? donor = null)
    {
        request.status = status;
        request.version++;
        Get<Channels>().Rewrite(Get<Channels>().Find(request.channelMessageId)!, MessageOf(request, viewer: null));
        Keep(request, happening, donor);
    }

    void Keep(DonationRequest request, string happening, Account? donor = null)
    {
        Db.Run($"INSERT INTO donation_requests VALUES ({request.requestId}, {request.clanId}, {request.status}, {request}) ON CONFLICT DO UPDATE SET status = excluded.status, json = excluded.json");
        // To its requester, the games word every such notice as help that has come.
        foreach (var member in Get<Clans>().MembersOf(request.clanId).Where(member => donor is not null || member.UserId != request.requesterId))
        {
            // Sent to each member that the loop lets through, the donor included. Only the
            // requester of a filled request gets readyToCollect as true.
            Notices.Send(member.UserId, DonationNotice, request.clanId, new
            {
                type = "clan_donation",
                kind = happening,
                request.clanId,
                request.requestId,
                request.channelMessageId,
                request.requesterId,
                donorId = donor?.Id,
                donorName = donor?.Player.playerName,
                filled = request.status == DonationRequest.Filled,
                readyToCollect = request.CanBeCollectedBy(member.UserId),
            });
        }
    }

    /// <summary>
    /// The sentence is in the requester's language, whoever reads it, and is chosen by ticket type.
    /// Without a viewer, Form sets its viewer flags to false and the owned count to 0.
    /// </summary>
    object MessageOf(DonationRequest request, Account? viewer) => new
    {
        id = request.channelMessageId,
        SenderId = request.requesterId,
        SenderName = request.requesterName,
        Content = string.Format(Sentence(Accounts[request.requesterId], request.type), request.requesterName),
        Timestamp = ServerJson.Time(request.createdAt),
        IsGroupMessage = true,
        GroupId = request.clanId,
        deletedMessage = request.status == DonationRequest.Cancelled,
        isDonationMessage = true,
        donationRequestId = request.requestId,
        donation = request.Form(viewer),
    };

    /// <summary>
    /// The indexer throws for a missing key, so each refusal code and ticket type used here needs
    /// an entry in the texts.
    /// </summary>
    string Sentence(Account reader, string key) => Content.Read<Dictionary<string, InBothLanguages<string>>>("donation-texts")[key].For(reader);

    [On]
    void Settle(ClanMemberLeaving leaving) => ActiveIn(leaving.Clan.id).FindAll(request => request.requesterId == leaving.Member.Id).ForEach(Close);

    /// <summary>
    /// Stored answers aren't touched: they belong to players, not clans, and age out in Once.
    /// </summary>
    [On]
    void Forget(ClanDeleted deleted)
    {
        Db.Run($"DELETE FROM donation_requests WHERE clan_id = {deleted.Clan.id}");
        Db.Run($"DELETE FROM donation_counts WHERE clan_id = {deleted.Clan.id}");
    }
}

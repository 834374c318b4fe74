/*
 * Answers the reading calls on clans: a search by name in pages, the users of a clan, the clans of
 * a player. Asked filters and limits the entries for both lists, and Form gives a clan the same
 * shape in each answer, as seen by whoever is asking.
 */
namespace Brelta.Server;

// What everybody may read of a clan.
public sealed partial class Clans
{
    const string Blank = " ", HalfSpace = "\u200c";

    /// <summary>Blanks and half-spaces don't count: of a name in Persian, everybody writes others.</summary>
    [Route("GET /v2/group")]
    object Search(Request request)
    {
        // The name serves as a LIKE pattern, so without a wildcard it must match the whole name.
        // Both sides lose their blanks, so "ab cd" finds "abcd".
        var pattern = KeyOf(request.Query("name") ?? "%").Replace(Blank, "").Replace(HalfSpace, "");
        var limit = request.Limit();
        var after = request.Query("cursor") is not { } cursor ? "" : Cursor.Read<string>(cursor) ?? throw ApiError.Invalid("Malformed cursor was used.");
        // Blanks are dropped for the comparison only. Order and cursor use the full name_key,
        // which Describe keeps unique, so going on after the last key skips no clan.
        var found = Db.List<Clan>($"""
            SELECT json FROM clans WHERE replace(replace(name_key, {Blank}, ''), {HalfSpace}, '') LIKE {pattern} AND name_key > {after}
            ORDER BY name_key LIMIT {limit + 1}
            """);
        // The one row beyond the limit only shows that more follow. With a limit of 10 and 11
        // found, 10 are returned and the cursor holds the key of the tenth.
        return new { groups = found.Take(limit).Select(clan => Form(clan, request.UserId)).OrNull(), cursor = found.Count > limit ? Cursor.Write(KeyOf(found[limit - 1].name)) : null };
    }

    [Route("GET /v2/group/{id}/user")]
    object ListMembers(Request request) => new
    {
        group_users = Asked(request, EntriesIn(request.Part("id"))).Select(entry => new { user = Accounts[entry.UserId].ToUser(), state = entry.Role }).OrNull(),
    };

    [Route("GET /v2/user/{id}/group")]
    object ListOfPlayer(Request request) => new
    {
        user_groups = Asked(request, EntriesOf(request.Part("id"))).Select(entry => new { group = Form(Find(entry.ClanId)!, request.UserId), state = entry.Role }).OrNull(),
    };

    /// <summary>
    /// Takes a player's id, not a clan's, and without one uses the caller's.
    /// </summary>
    [Call("get_clan_by_id")]
    object OfPlayer(Request request) => new { success = true, group = Form(Of(request.TextOrNull("userId") ?? request.UserId) ?? throw new Refusal("NOT_IN_CLAN"), request.UserId) };

    /// <summary>
    /// The state is compared as the role's number in text, "0" for a leader up to "3" for an
    /// applicant. Filtering comes first, so the limit counts matches only.
    /// </summary>
    static IEnumerable<ClanMember> Asked(Request request, List<ClanMember> entries) =>
        entries.Where(entry => request.Query("state") is not { } state || state == $"{(int)entry.Role}").Take(request.Limit(otherwise: 100));

    /// <summary>
    /// The open flag depends on the viewer: someone thrown out sees an open clan as closed, which
    /// agrees with Join making them ask.
    /// </summary>
    object Form(Clan clan, string viewerId) => new
    {
        clan.id,
        creator_id = clan.creatorId,
        clan.name,
        description = clan.description.OrNull(),
        lang_tag = clan.city,
        metadata = ServerJson.AsStored(clan.Metadata()),
        avatar_url = clan.avatar,
        open = clan.IsOpenTo(viewerId),
        edge_count = MembersOf(clan.id).Count,
        max_count = clan.maxCount,
        create_time = ServerJson.Time(clan.createdAt),
        update_time = ServerJson.Time(clan.updatedAt),
    };
}

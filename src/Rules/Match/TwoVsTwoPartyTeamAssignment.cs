/*
 * Builds the string properties that describe a party to the matchmaker, and works out the sides of
 * a found match. It keeps no state, so the caller carries each result to the next step:
 * PartyMembersPresentInMatch gives the ordered friends, AssignSides turns them into a map from
 * user id to side, and ApplySidesToMatchmakingEntries writes that map into the entries. The checks
 * on entries read them through SideOf, so their answers can change once sides are applied.
 */
using System.Globalization;

namespace Brelta.Rules;

/// <summary>Keeps friends who queue together on one side: in the request to the matchmaker and, if the server sent no sides, on the device.</summary>
public static class TwoVsTwoPartyTeamAssignment
{
    public const string PartyIdPropertyKey = "party_id";
    public const string PartyMemberIdsPropertyKey = "party_member_ids";
    public const string PartySizePropertyKey = "party_size";
    const string GameTypePropertyKey = "game_type";
    const int TeamSize = 2;

    public static Dictionary<string, string> BuildMatchmakerStringProperties(GameMode gameMode, string? partyId, IEnumerable<string?>? orderedMemberIds)
    {
        var properties = new Dictionary<string, string> { [GameTypePropertyKey] = gameMode.ToString() };
        if (!string.IsNullOrEmpty(partyId))
            properties[PartyIdPropertyKey] = partyId;
        var members = SanitizeOrderedIds(orderedMemberIds);
        if (members.Count > 0)
        {
            // List and size both come from the cleaned ids, so they agree: "a", "", "b", "a" is
            // sent as "a,b" with size 2.
            properties[PartyMemberIdsPropertyKey] = string.Join(',', members);
            properties[PartySizePropertyKey] = members.Count.ToString(CultureInfo.InvariantCulture);
        }

        return properties;
    }

    /// <summary>The ids in their order, without empty and repeated ones.</summary>
    public static List<string> SanitizeOrderedIds(IEnumerable<string?>? ids) =>
        [.. (ids ?? []).Where(id => !string.IsNullOrEmpty(id)).Select(id => id!).Distinct(StringComparer.Ordinal)];

    public static List<string> PartyMembersPresentInMatch(IEnumerable<string?>? orderedPartyIds, IEnumerable<string?>? matchUserIds)
    {
        var present = SanitizeOrderedIds(matchUserIds).ToHashSet(StringComparer.Ordinal);
        // Keeps the party's order, not the match's, because AssignSides puts the first two on one
        // side.
        return [.. (orderedPartyIds ?? []).Where(id => id is not null && present.Contains(id)).Select(id => id!)];
    }

    public static bool ServerSentDistinctTeamSides(IEnumerable<MatchmakingData?>? entries)
    {
        var sides = (entries ?? []).OfType<MatchmakingData>().Select(SideOf).ToHashSet();
        // SideOf gives only blue or red, so 2 means that both occur. Entries that all still hold
        // the default side 0 count as red alone and give false.
        return sides.Count == 2;
    }

    /// <summary>The side of a user, or -1 when the match doesn't know them.</summary>
    public static int SideForUser(IEnumerable<MatchmakingData?>? entries, string? userId)
    {
        var entry = string.IsNullOrEmpty(userId) ? null : entries?.FirstOrDefault(entry => entry?.user_id == userId);
        return entry is null ? -1 : SideOf(entry);
    }

    public static bool PartyOfTwoWouldBeSplit(IReadOnlyCollection<MatchmakingData?>? entries, IReadOnlyList<string>? partyMembersInMatch)
    {
        if (partyMembersInMatch?.Count != TeamSize)
            return false;
        var first = SideForUser(entries, partyMembersInMatch[0]);
        var second = SideForUser(entries, partyMembersInMatch[1]);
        // A user missing from the entries has side -1 and so never counts as split.
        return first > 0 && second > 0 && first != second;
    }

    /// <summary>The first two friends play together, further ones on the other side; strangers fill up.</summary>
    public static Dictionary<string, int> AssignSides(IEnumerable<string?>? matchUserIds, IEnumerable<string?>? orderedPartyMembersInMatch)
    {
        var sides = new Dictionary<string, int>(StringComparer.Ordinal);
        var users = SanitizeOrderedIds(matchUserIds);
        var party = SanitizeOrderedIds(orderedPartyMembersInMatch);
        // An empty map leaves every entry as it is when applied.
        if (users.Count == 0 || party.Count < TeamSize)
            return sides;

        for (var i = 0; i < Math.Min(party.Count, 2 * TeamSize); i++)
            SetSide(sides, party[i], i < TeamSize ? TwoVsTwoTeamSides.Blue : TwoVsTwoTeamSides.Red);
        // The count is taken anew for each stranger, so blue fills up first. With users a, b, c, d
        // and the party c, a, the friends get blue and b and d red.
        foreach (var user in users.Where(user => !sides.ContainsKey(user)))
            SetSide(sides, user, CountSide(sides, TwoVsTwoTeamSides.Blue) < TeamSize ? TwoVsTwoTeamSides.Blue : TwoVsTwoTeamSides.Red);
        return sides;
    }

    public static void SetSide(Dictionary<string, int> sides, string userId, int side)
    {
        if (!string.IsNullOrEmpty(userId))
            sides[userId] = side;
    }

    public static int CountSide(IReadOnlyDictionary<string, int> sides, int side) => sides.Values.Count(value => value == side);

    public static void ApplySidesToMatchmakingEntries(IEnumerable<MatchmakingData?>? entries, IReadOnlyDictionary<string, int> userIdToSide)
    {
        foreach (var entry in (entries ?? []).OfType<MatchmakingData>())
        {
            // Changes the caller's entry in place; users without a side in the map keep their raw
            // value.
            if (userIdToSide.TryGetValue(entry.user_id, out var side))
                entry.side = side;
        }
    }

    /// <summary>
    /// The colour decides only when the side is none of 0, 1 and 2: side 5 with colour 2 is red,
    /// with colour 1 blue.
    /// </summary>
    static int SideOf(MatchmakingData entry) =>
        TwoVsTwoTeamSides.Normalize(entry.side, entry.color == TwoVsTwoTeamSides.Red ? PlayerColorType.Red : PlayerColorType.None);
}

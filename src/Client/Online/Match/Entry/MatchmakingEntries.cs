/*
 * Turns matchmaker entries into player records, tells bots from people, and settles the sides of a
 * two-against-two match. The methods keep no state of their own.
 * TryApplyPartyTeamPreferenceToMatchmakingEntries writes sides into the entries, so it has to run
 * before ResolveMatchmakingSide reads them.
 */
namespace Brelta.Client;

/// <summary>Reads the server's list of the players of a found match.</summary>
public static class MatchmakingEntries
{
    /// <summary>
    /// One sign is enough, so a bot flagged only in its metadata or only by its user id still
    /// counts.
    /// </summary>
    public static bool IsMatchmakingEntryBot(MatchmakingEntry entry) => entry.bot || entry.isBot || entry.metadata is { bot: true } || entry.user_id.Mentions("bot");

    /// <summary>
    /// The arms are tried in order: outside two against two, side 0 becomes Blue and another value,
    /// such as 2, is returned as it is.
    /// </summary>
    public static int ResolveMatchmakingSide(MatchmakingData? entry, bool isTwoVsTwo) => entry switch
    {
        null => TwoVsTwoTeamSides.Blue,
        _ when isTwoVsTwo => TwoVsTwoTeamSides.ResolveAuthoritativeTeamSide(entry.side, globalSeatIndex: -1, entry.color),
        _ => entry.side == 0 ? TwoVsTwoTeamSides.Blue : entry.side,
    };

    /// <summary>The entry's own record, completed with what stands beside it.</summary>
    public static PlayerInfo GetPlayerInfoOfuser(MatchmakingEntry entry)
    {
        var record = entry.metadata ?? new PlayerInfo();
        // Carries over a bot sign that stands outside the metadata, which the record alone would
        // lack.
        record.bot = IsMatchmakingEntryBot(entry);
        record.UserId = entry.user_id;
        record.username = entry.username;
        record.playerName = entry.display_name;
        record.color = entry.color;
        return record;
    }

    /// <summary>Friends who queued together play together, unless the server has made the teams itself.</summary>
    public static void TryApplyPartyTeamPreferenceToMatchmakingEntries(IReadOnlyList<MatchmakingData> entries, IEnumerable<string> queuedPartyIds)
    {
        var userIds = entries.Select(entry => entry.user_id).ToList();
        var party = TwoVsTwoPartyTeamAssignment.PartyMembersPresentInMatch(queuedPartyIds, userIds);
        // Fewer than two party members in the match leave nothing to keep together.
        if (party is not [var first, var second, ..])
            return;
        // Sides are written only when the server sent no distinct ones. Otherwise a split is
        // logged and the server's teams stand.
        if (!TwoVsTwoPartyTeamAssignment.ServerSentDistinctTeamSides(entries))
        {
            TwoVsTwoPartyTeamAssignment.ApplySidesToMatchmakingEntries(entries, TwoVsTwoPartyTeamAssignment.AssignSides(userIds, party));
            Log.Info("2v2", $"Applied party team preference locally (server sides missing). partyInMatch={party.Count}");
        }
        else if (TwoVsTwoPartyTeamAssignment.PartyOfTwoWouldBeSplit(entries, [first, second]))
        {
            Log.Warning("2v2", party.Count == 2
                ? $"Server split a party of 2 onto opposite teams ({first}, {second}). Assign both the same side when creating the match"
                : $"Server split the first two party members ({first}, {second}). Keep join-order [0] and [1] on the same side");
        }
    }
}

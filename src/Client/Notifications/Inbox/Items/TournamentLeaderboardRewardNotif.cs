/*
 * Holds a tournament's prize for the news tab, placed there by sentDate.
 */
namespace Brelta.Client;

public class TournamentLeaderboardRewardNotif : InboxItem
{
    public string? title;
    public int rank;
    public string? message;
    public string? url;
    public string? tournament_title;
    public string? sentDate;
}

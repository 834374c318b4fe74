/*
 * Waits for the tournament to open: a successful fetch gives the record, any other gives null, and
 * polls run without the loading display.
 */
namespace Brelta.Client;

public sealed class TournamentNotStartedPopup()
    : EventWaitingPopup<TournamentClientResponse>(TournamentEntry.Title, TournamentEntry.Color, TournamentEntry.Logo, "tournament.tournament_starts")
{
    protected override Type JoinPopup => typeof(TournamentJoinPopup);

    protected override async Task<TournamentClientResponse?> FetchIfOpen(bool isPoll) =>
        await Data.GetTournamentForClient(showLoading: !isPoll) is { success: true } tournament ? tournament : null;
}

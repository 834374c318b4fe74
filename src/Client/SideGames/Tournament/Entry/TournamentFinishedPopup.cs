/*
 * Tells that the tournament is over, with its localized title in the message, and leads on to the
 * same ranking popup as a running tournament, but with isHistory set.
 */
namespace Brelta.Client;

/// <summary>The results are for everybody, also for who didn't take part.</summary>
public sealed class TournamentFinishedPopup()
    : EventFinishedPopup<TournamentClientResponse>(TournamentEntry.Title, TournamentEntry.Color, TournamentEntry.Logo, "tournament.show_results")
{
    protected override string MessageFor(TournamentClientResponse record) =>
        LocalizationManager.GetFormatted("tournament.has_ended_check_game_hear", record.LocalizedTitle);

    protected override Task OpenResults(TournamentClientResponse record) => TournamentEntry.OpenRanking(record, isHistory: true);
}

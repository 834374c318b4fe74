/*
 * Holds a tournament's standing without the shared base, so SnapshotTitles leaves its title alone.
 */
namespace Brelta.Client;

public sealed class ActivePlayerMinigameSnapshotTournament
{
    public bool is_active;
    public bool in_event;
    public string? tournament_id;
    public string? title;
    public int? user_rank;
}

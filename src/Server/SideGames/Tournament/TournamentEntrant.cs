namespace Brelta.Server;

/// <param name="ReachedAt">When the score was reached, in Unix milliseconds. Of two equal scores the earlier is ahead.</param>
public sealed record TournamentEntrant(string UserId, int Score, long ReachedAt)
{
    public bool IsDrawn { get; init; }
}

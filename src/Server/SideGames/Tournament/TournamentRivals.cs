namespace Brelta.Server;

/// <summary>The made-up players of a round. Who they are and how far they have come follows from the round and the clock; nothing is stored.</summary>
static class TournamentRivals
{
    public static IEnumerable<string> InOrderOfStrength(Round round, IEnumerable<string> ids) => ids.OrderBy(id => Luck.Of(round.Id + id));

    /// <param name="strength">Their place among the rivals, from 1 for the best towards 0.</param>
    public static TournamentEntrant At(Round round, string id, double strength, int bestScore)
    {
        var length = round.Deadline - round.Start;
        var final = Math.Max(1, bestScore * Math.Pow(strength, 1.8));

        // Some start fast and some finish fast, so that the order changes through the week.
        var pace = 0.5 + 0.7 * Luck.Of(id + round.Id);
        var score = (int)(final * Math.Pow(Math.Clamp((round.Now - round.Start) / length, 0, 1), pace));
        return new TournamentEntrant(id, score, (round.Start + length * Math.Pow(score / final, 1 / pace)).ToUnixTimeMilliseconds());
    }
}

namespace Brelta.Server;

/// <summary>A week or a month of one leaderboard.</summary>
/// <param name="Key">Tells it from the board's other seasons.</param>
public sealed record Season(SeasonBoard Board, string Key, DateTimeOffset End)
{
    public static Season Of(SeasonBoard board, DateOnly day) => board == SeasonBoard.Weekly
        ? new(board, $"{Tehran.FirstOfWeek(day):O}", Tehran.StartOf(Tehran.FirstOfWeek(day).AddDays(7)))
        : new(board, Tehran.MonthKey(day), Tehran.StartOf(Tehran.FirstOfNextMonth(day)));

    /// <summary>The board's name on the wire and in the content file.</summary>
    public static string NameOf(SeasonBoard board) => board switch { SeasonBoard.Weekly => "weekly", SeasonBoard.Monthly => "monthly", _ => "clans_monthly" };
}

using System.Globalization;

namespace Brelta.Bench;

/// <summary>The seeds of the figures that count what comes through. Each run takes new ones, since those that were played before find nothing more.</summary>
static class Seeds
{
    /// <summary>The variable that repeats a run: its first seed.</summary>
    const string First = "FIRST_SEED";

    /// <summary>So many that hardly any run meets the seeds of another.</summary>
    const int Ranges = 2_000_000, Range = 1000;

    /// <summary>Prints the first one, and how to play them all again.</summary>
    public static IEnumerable<int> Take(string figure, int count)
    {
        var first = Environment.GetEnvironmentVariable(First) is { Length: > 0 } given
            ? int.Parse(given, CultureInfo.InvariantCulture)
            : Random.Shared.Next(Ranges) * Range;
        Console.Error.WriteLine($"{figure}: the first seed is {first}. {First}={first} repeats this run.");
        return Enumerable.Range(first, count);
    }
}

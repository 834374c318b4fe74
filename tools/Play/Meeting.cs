/*
 * Starts a server program on a free port, then keeps two guests pressing in their windows until
 * both have seen enough turns and one has bought a tile. Hold owns the temporary folder and the
 * server, while Play owns the guests and yields what went wrong. An empty list means that the
 * meeting succeeded.
 */
using System.Diagnostics;

namespace Brelta.Play;

/// <summary>The stand-in and two windows, three programs with real sockets between them, play the first rounds of one online match.</summary>
static class Meeting
{
    const int Turns = 8;

    /// <summary>
    /// Applied twice, to the server's first line and then to the play itself, so a run can wait for
    /// about two of these.
    /// </summary>
    static readonly TimeSpan patience = TimeSpan.FromMinutes(6);

    /// <param name="pictures">The folder that gets the last look at each window.</param>
    public static IReadOnlyList<string> Hold(string pictures)
    {
        var folder = Directory.CreateTempSubdirectory("meeting-");
        try
        {
            using var listens = new ManualResetEventSlim();
            using var server = new RealProgram(RealProgram.Built("Server"), screen: null, folder, ["--port", "0"]) { Said = _ => listens.Set() };
            // The spread runs the lazy Play to its end here, the guests' disposal included, so the
            // server is stopped only after both have gone.
            string[] faults = listens.Wait(patience) ? [.. Play(folder, pictures)] : ["The stand-in did not start."];
            return [.. faults, .. server.EndAndTellFaults().Select(fault => $"stand-in: {fault}")];
        }
        finally
        {
            folder.Delete(recursive: true);
        }
    }

    static IEnumerable<string> Play(DirectoryInfo folder, string pictures)
    {
        using Guest sara = new("sara", folder), arash = new("arash", folder);
        Guest[] guests = [sara, arash];
        bool HavePlayed() => guests.All(guest => guest.TurnsSeen >= Turns) && guests.Any(guest => guest.HasBought);

        var clock = Stopwatch.StartNew();
        while (!HavePlayed() && clock.Elapsed < patience && !guests.Any(guest => guest.IsInTrouble))
        {
            Array.ForEach(guests, guest => guest.Press());
            Thread.Sleep(500);
        }

        foreach (var guest in guests)
            Console.WriteLine($"{guest.Name} saw {guest.TurnsSeen} turns of match {guest.MatchId ?? "none"}{(guest.HasBought ? " and bought a tile" : "")}.");
        // Two guests without a match would compare as equal, so null is ruled out first.
        if (sara.MatchId is null || sara.MatchId != arash.MatchId)
            yield return "The two did not meet.";
        else if (!HavePlayed())
            yield return "The match did not get going.";
        foreach (var fault in guests.SelectMany(guest => guest.Leave(Path.Combine(pictures, $"{guest.Name}.png"))))
            yield return fault;
    }
}

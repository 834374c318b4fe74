/*
 * Checks which text counts when an operator's replaced file has a slip. Write puts a new
 * side-games.json into a temporary folder, and the two properties read one event each from it
 * through the same ServerContent, which keeps its state between reads. A slip is an unknown key in
 * one event.
 */
namespace Brelta.Server.Tests;

public sealed class ReplacedFileTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("content-");
    readonly List<string> reports = [];
    readonly ServerContent content;

    public ReplacedFileTests() => content = new ServerContent(folder.FullName, reports.Add);

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>
    /// Reads anew at each access, so the order of the assertions is part of the test.
    /// </summary>
    int PiecesForAWin => content.Read<PuzzlePlan>("side-games", "puzzle").piecesForAWin;

    int TicketsPerCity => content.Read<TourismPlan>("side-games", "irantourism").ticketsPerCity;

    void Write(int pieces, int tickets, string? slipIn = null)
    {
        // Starts from the built-in content, so the file is complete apart from the two numbers and
        // the slip.
        var events = new ServerContent().Read<JsonObject>("side-games");
        events["puzzle"]!["piecesForAWin"] = pieces;
        events["irantourism"]!["ticketsPerCity"] = tickets;
        if (slipIn is not null)
            events[slipIn]!["homeOnyl"] = true;
        File.WriteAllText(Path.Combine(folder.FullName, "side-games.json"), events.ToJsonString());
    }

    [Fact]
    public void TheLastGoodTextCountsHoweverManySlipsCameSince()
    {
        Write(pieces: 41, tickets: 51);
        Assert.Equal(41, PiecesForAWin);
        Assert.Equal(51, TicketsPerCity);

        // Nobody asks for the event with the slip until there is another.
        for (var edit = 0; edit < 3; edit++)
        {
            Write(pieces: 42 + edit, tickets: 52, slipIn: "irantourism");
            Assert.Equal(42 + edit, PiecesForAWin);
        }

        Write(pieces: 45, tickets: 55, slipIn: "puzzle");
        // A text is dropped as a whole. The slip in puzzle leads back to the text with 44; reading
        // irantourism there meets that text's own slip and leads back to the first, with 51; from
        // then on puzzle is 41 too.
        Assert.Equal(44, PiecesForAWin);
        Assert.Equal(51, TicketsPerCity);
        Assert.Equal(41, PiecesForAWin);
        Assert.Contains("($.puzzle.homeOnyl)", Assert.Single(reports));
    }

    [Fact]
    public void ASlipThatComesBackAfterAGoodTextIsNamedAgain()
    {
        for (var time = 1; time <= 2; time++)
        {
            Write(pieces: 41, tickets: 51);
            Assert.Equal(41, PiecesForAWin);
            Write(pieces: 42, tickets: 51, slipIn: "puzzle");
            Assert.Equal(41, PiecesForAWin);
            // Reading the same slip again must add no report; a good text in between makes it
            // count as new.
            Assert.Equal(41, PiecesForAWin);
            Assert.Equal(time, reports.Count);
        }
    }
}

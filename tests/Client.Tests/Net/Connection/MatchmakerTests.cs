/*
 * Tests the search for a match through NakamaConnection against scripted matchmaker replies, so no
 * real opponent is needed. The constructor sets up the scripts before the device comes home, and
 * each test then follows the tickets that are added and removed. A search stays open until
 * OnMatchFound or a cancel ends it.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Net;

public sealed class MatchmakerTests : ConnectionFixture
{
    readonly Device game;
    readonly NakamaConnection connection;
    /// <summary>
    /// Only a solo matchmaker_add raises the ticket count; a party's request goes by another name
    /// and leaves it alone.
    /// </summary>
    int tickets, failures;

    public MatchmakerTests()
    {
        World.Script("matchmaker_add", _ => new { matchmaker_ticket = new { ticket = $"ticket-{++tickets}" } });
        World.Script("party_create", _ => new { party = new { party_id = "p.nakama", leader = new { user_id = "me" } } });
        World.Script("matchmaker_remove", _ => null);
        World.Script("start_matchmaking", _ => "{}");
        game = World.AtHome();
        connection = game.Get<NakamaConnection>();
    }

    [Fact]
    public void ANewSearchTakesTheOldTicketBackAndEndsWithItsMatch()
    {
        Task[] searches = new Task[2];
        for (var i = 0; i < searches.Length; i++)
        {
            searches[i] = connection.FindMatch(() => failures++, GameMode.Online2Vs2);
            // Half a second lets the first ticket arrive, so the second search has one to take
            // back.
            game.Play(0.5);
        }

        Assert.Contains("+properties.game_type:Online2Vs2", game.Line.Sent("matchmaker_add")[0].Text);
        Assert.Contains("ticket-1", game.Line.Sent("matchmaker_remove").Single().Text);
        Assert.False(searches[1].IsCompleted);
        connection.OnMatchFound();
        game.Wait(() => Task.WhenAll(searches));
        Assert.Equal("ticket-2", connection.GetMatchmakingTicket());
        Assert.Equal(0, failures);
    }

    [Fact]
    public void ATicketThatArrivesAfterTheCancelIsTakenBack()
    {
        // The cancel overtakes the delayed ticket. Its number is unknown at that time, so it can
        // only be removed once it arrives, and the search must not go on to start_matchmaking.
        game.Line.Delay = 0.5;
        var search = connection.FindMatch(() => failures++, GameMode.Online4Player);
        game.Wait(connection.CancelMatchmaking);
        game.Wait(() => search);
        Assert.Single(game.Line.Sent("matchmaker_remove"));
        Assert.Empty(game.Line.Sent("start_matchmaking"));
    }

    [Theory]
    [InlineData("invalid party id", 1, 0)]
    [InlineData("party leader only", 0, 1)]
    public void APartyThatIsGoneSearchesAlone(string refusal, int soloTickets, int failed)
    {
        // An invalid party id means that the party is gone: it is forgotten and one solo ticket is
        // taken. A refusal for not being leader means that it still exists, so the search fails
        // once and the party is kept.
        World.Script("party_matchmaker_add", _ => throw ApiError.Invalid(refusal));
        Assert.Equal("p.nakama", game.Wait(connection.CreateParty));
        Host.Run(() => connection.FindPartyMatch(GameMode.Online4Player, ["me", "you"], () => failures++));
        game.Play(0.5);
        Assert.Equal(soloTickets, tickets);
        Assert.Equal(failed, failures);
        Assert.Equal(soloTickets == 0, connection.HasCreatedParty());
    }
}

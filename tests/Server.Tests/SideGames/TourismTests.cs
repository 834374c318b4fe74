/*
 * Tests the tourism event, in which landing on a city's tile in a match wins a ticket that waits
 * in a wallet until it is placed as a stamp. Some tests play at a table with Ali and Bita, others
 * book a result or make calls for a player without a match. Travel comes first in each test, since
 * it enters the player and sets the starting stamps and tickets. Row reads the event anew each
 * time, and Wallet turns its waiting city ids into one text that is easy to compare.
 */
namespace Brelta.Server.Tests;

public sealed class TourismTests : BareTable
{
    static JsonNode Row(BareClient player) => player.Call("irantourism_get_active_minigames")["irantourism_minigames"]![0]!;

    static JsonNode Call(BareClient player, string call, string? cityId = null) =>
        player.Call($"irantourism_{call}", new { iranTourismMinigameId = (string)Row(player)["irantourism_id"]!, cityId });

    static string Wallet(BareClient player) => string.Join(' ', Row(player)["pending_reveal_city_ids"]!.AsArray());

    void Travel(BareClient player, int[]? placed = null, int[]? waiting = null)
    {
        Assert.True((bool)Call(player, "enter_minigame")["success"]!);
        World.Change(player.UserId, me => me.Own<TourismProgress>().placed = [.. placed ?? []]);
        // The second value tells these tickets from those won in the match under test, so leaving
        // that match does not take them away.
        World.Change(player.UserId, me => me.Own<TourismProgress>().waiting = [.. (waiting ?? []).Select(city => new TourismProgress.Ticket(city, "earlier"))]);
    }

    JsonObject[] Reports(BareClient player) => [.. Heard(player, OpCodes.MinigameMatchFeedback).Where(news => (string?)news["kind"] == "iran_tourism")];

    /// <summary>
    /// Tile ids and city ids are two things: in 2 vs 2, tile 1 gives a ticket to city 25.
    /// </summary>
    [Theory]
    [InlineData(GameMode.Online4Player, 4, "4")]
    [InlineData(GameMode.Online2Vs2, 1, "25")]
    public void OnlyTheFirstToLandWinsTheTicket(GameMode mode, int place, string city)
    {
        Begin(mode);
        Travel(Ali);
        Travel(Bita);
        LandOn(Ali, place);
        AwaitTurn(Bita);
        LandOn(Bita, place);

        var report = Assert.Single(Reports(Ali));
        Assert.True((bool)report["show_ui"]!);
        Assert.Equal(place, (int)report["trigger_tile_id"]!);
        Assert.Equal(city, (string?)report["iran_tourism"]!["city_tile_id"]);
        Assert.Equal(city, Wallet(Ali));
        Assert.Equal("", Wallet(Bita));
        Assert.Empty(Reports(Bita));
        // Two players have landed there, yet Bita hears of the tile once. The message names the
        // tile and not the city.
        Assert.Equal($"{place}", $"{Assert.Single(Heard(Bita, OpCodes.IranTourismTileEntered))["id"]}");
    }

    [Fact]
    public void ADestinationNeverGetsMoreTicketsThanItTakes()
    {
        Begin();
        // Two stamps and one waiting ticket make the three that a city takes, so landing there
        // reports a refusal and adds nothing.
        Travel(Ali, placed: [4, 4], waiting: [4]);
        LandOn(Ali, 4);
        Assert.Equal("4", Wallet(Ali));
        Assert.False((bool)Reports(Ali)[0]["iran_tourism"]!["ticket_granted"]!);
    }

    [Theory]
    [InlineData(false, "1")]
    [InlineData(true, "1 4")]
    public void LeavingBeforeGoingBrokeCostsTheTicketsOfThatMatch(bool isBroke, string kept)
    {
        Begin();
        Travel(Ali, waiting: [1]);
        LandOn(Ali, 4);
        AwaitTurn(Bita);
        if (isBroke)
        {
            Ruin(Ali);
            // The result must be there before Ali leaves. It settles the ticket, which then
            // survives the leaving; without it only the earlier ticket to city 1 stays.
            World.PlayUntil(() => Seat(Ali).Result is not null);
            Assert.Equal(1, (int)Seat(Ali).Result!["rewards"]!["irantourism_granted_stamp_count"]!);
        }

        Send(Ali, OpCodes.PlayerLeft);
        Assert.Equal(kept, Wallet(Ali));
        Assert.Equal(isBroke ? null : "match_leave_revoked", (string?)Reports(Ali)[^1]["reason"]);
    }

    [Fact]
    public void LeftoversArePlacedOnTheFinishedDayAndCountWithoutTheCompletingCall()
    {
        var sara = NewPlayer();
        Travel(sara, placed: [4, 4], waiting: [4]);
        World.Jump(TimeSpan.FromDays(1));
        Assert.Equal("No ticket for this city", (string?)Call(sara, "reveal_city_ticket", "5")["error"]);
        // City 4 has two stamps of three here. The waiting ticket then completes it, and the
        // reward can be claimed although achieve_city has not succeeded.
        Assert.Equal("City not complete", (string?)Call(sara, "achieve_city", "4")["error"]);
        Assert.Equal(3, (int)Call(sara, "reveal_city_ticket", "4")["revealed_stamps"]!);
        Assert.False((bool)Call(sara, "reveal_city_ticket", "4")["success"]!);
        Assert.Single(Call(sara, "claim_safepoint_rewards")["rewards_granted"]!.AsArray());
    }

    [Theory]
    [InlineData(GameMode.FakeOnline4Player, 0, 1)]
    [InlineData(GameMode.FakeOnline4Player, 1, 0)]
    [InlineData(GameMode.Online4Player, 0, 0)]
    public void AMatchThatTheServerDoesNotSeeBringsOneTicketWhileTheRoundRuns(GameMode mode, int daysLater, int tickets)
    {
        var sara = NewPlayer();
        Travel(sara);
        World.Jump(TimeSpan.FromDays(daysLater));
        // An Online4Player result booked this way brings no ticket, as no landing was played at a
        // table.
        var rewards = World.Do(server => server.Get<MatchRewards>().Book(server.Accounts[sara.UserId], "match", mode, rank: 3, moneyLeft: 0))["rewards"]!;
        Assert.Equal(tickets, (int)rewards["irantourism_granted_stamp_count"]!);
        // Without a ticket the city id is null and becomes an empty text, just like an empty
        // wallet.
        Assert.Equal(Wallet(sara), $"{rewards["irantourism_granted_city_tile_id"]}");
    }
}

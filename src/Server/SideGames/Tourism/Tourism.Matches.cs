namespace Brelta.Server;

// How tickets are won, and lost again.
public sealed partial class Tourism
{
    /// <summary>False when the destination has all that it takes: a ticket that can't be placed would block the wallet for good.</summary>
    public bool Grant(TourismProgress progress, TileData city, string matchId)
    {
        if (!HasRoom(progress, city))
            return false;
        progress.waiting.Add(new(city.Id, matchId));
        return true;
    }

    /// <summary>
    /// Gives a ticket for a landing. Whoever comes first uses the destination up, also a bot. At a table without a traveller
    /// there is nobody to tell.
    /// </summary>
    [On]
    void Visit(PawnLanded landing)
    {
        var (match, seat, tile) = landing;
        if (tile is not { tileType: TileType.Street, IsTourismEntered: false } || match.Seats.All(other => Travelling(other) is null))
            return;
        match.MarkTourismEntered(tile);
        if (Travelling(seat) is not { } progress)
            return;
        var city = BoardData.For(GameModeDifficultyRules.GetDefaultDifficulty(match.Mode)).Tiles[tile.id];
        var isWon = Grant(progress, city, match.Id);
        match.SendFeedback(seat, Feedback(match, seat, about: $"{tile.id}", new
        {
            show_ui = isWon,
            trigger_tile_id = tile.id,
            iran_tourism = Reply(progress, Merged(Page(progress, city), new { ticket_granted = isWon })),
        }));
    }

    [On]
    void Revoke(SeatLeft left)
    {
        var (match, seat) = left;
        if (seat is { IsBroke: false, Result: null } && ProgressOf(Accounts[seat.UserId]) is { } progress
            && progress.waiting.RemoveAll(ticket => ticket.Match == match.Id) > 0)
            match.SendFeedback(seat, Feedback(match, seat, about: "left", new { show_ui = false, reason = "match_leave_revoked", iran_tourism = Reply(progress) }));
    }

    [On]
    void Reward(MatchRewarded match)
    {
        var rewards = match.Row["rewards"]!;
        if (match.Mode.IsFakeOnline && GrantUnseen(match) is { } city)
        {
            rewards["irantourism_granted_city_tile_id"] = IdOf(city);
            rewards["irantourism_granted_city_title_fa"] = city.Name;
            rewards["irantourism_granted_city_title_en"] = city.NameEnglish;
        }
        if (ProgressOf(match.Account) is { } progress)
            rewards["irantourism_granted_stamp_count"] = progress.waiting.Count(ticket => ticket.Match == match.MatchId);
    }

    /// <summary>A match that the device plays by itself shows no landings, and brings one ticket of its board.</summary>
    TileData? GrantUnseen(MatchRewarded match)
    {
        if (Playing(match.Account) is not { } progress)
            return null;
        TileData[] open = [.. StreetsOf(GameModeDifficultyRules.GetDefaultDifficulty(match.Mode)).Where(city => HasRoom(progress, city))];
        if (open.Length == 0)
            return null;
        var drawn = open[Random.Next(open.Length)];
        Grant(progress, drawn, match.MatchId);
        return drawn;
    }

    bool HasRoom(TourismProgress progress, TileData city) => progress.PlacedIn(city) + progress.WaitingFor(city) < Plan.ticketsPerCity;

    TourismProgress? Travelling(MatchSeat seat) => seat.IsStillIn ? Playing(Accounts[seat.UserId]) : null;

    /// <param name="about">What happens only once in a match.</param>
    static JsonObject Feedback(LiveMatch match, MatchSeat seat, string about, object news) =>
        Merged(new { kind = "iran_tourism", feedback_id = $"tourism:{match.Id}:{about}", user_id = seat.UserId }, news);
}

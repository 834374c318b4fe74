using System.Text;
using static Brelta.Server.ChallengeQuestEventKind;

namespace Brelta.Server;

// What matches count towards a mission.
public sealed partial class Challenges
{
    const string StationReport = "metro_land";

    [On]
    void TellMissions(MatchStarting start)
    {
        foreach (var account in start.Match.Seats.Where(seat => seat.IsStillIn).Select(seat => Accounts[seat.UserId]))
        {
            if (Round.IsRunning && ProgressOf(account) is { } progress)
            {
                // A match that the server's stop cut short has had no end.
                _ = progress.completedIn is null ? EnsureMission(progress) : DrawMission(progress);
                progress.playedIn = start.Match.Id;
            }

            (start.GameData["playerMinigames"] ??= new JsonObject())[account.Id] = new JsonObject { ["challenge"] = Row(account) };
        }
    }

    [On]
    void CountPurchase(TileBought bought)
    {
        if (bought.Tile.tileType == TileType.Street)
            Count(bought.Match, bought.Seat, BuyCity, bought.Tile.id);
        if (bought.By == TileBought.Way.Landing && bought.Price < bought.Tile.value)
            Count(bought.Match, bought.Seat, BuyDiscountedHouse, bought.Tile.id);
    }

    [On]
    void CountGo(PassedGo passed) => Count(passed.Match, passed.Seat, PassGo, place: 0);

    [On]
    void CountBuilding(Built built) => Count(built.Match, built.Seat, BuildOnCity, built.Tile.id);

    [On]
    void CountSix(DieAccepted die)
    {
        if (die.Face == 6)
            Count(die.Match, die.Seat, RollSixMove);
    }

    [On]
    void CountLanding(PawnLanded landed)
    {
        // The client shows one banner for each place that is named. The only metro is worth one at every visit.
        if (landed.Tile.tileType is TileType.TrainStation or TileType.Metro)
            Count(landed.Match, landed.Seat, MetroLand, landed.Tile.tileType == TileType.Metro ? null : landed.Tile.id);
    }

    [On]
    void GoOnAfterResult(MatchRewarded match) => GoOnAfter(match.MatchId, match.Account);

    [On]
    void GoOnAfterLeaving(SeatLeft left) => GoOnAfter(left.Match.Id, Accounts[left.Seat.UserId]);

    /// <summary>Counts a step that a device reports: only where the server can't see the table, and once for each station.</summary>
    [Call("challenge_report_quest_event")]
    object Report(Request request)
    {
        var account = request.Account;
        var progress = Entered(request);
        if (request.Text("questEventKey") != StationReport || StationIn(request.TextOrNull("payloadJson")) is not { } station
            || Get<FakeOnlineGames>().OpenGameOf(account) is not { } game || Get<Matches>().Binding(account) is not null)
            return Reply(progress);
        if (progress.reportedGame != game)
        {
            progress.reportedGame = game;
            progress.reportedStations = [];
        }
        if (progress.reportedStations.Contains(station) || Advance(progress, MetroLand, game) is not { } report)
            return Reply(progress);
        progress.reportedStations.Add(station);
        return report;
    }

    /// <summary>The station that a report names; null for any other place. Only the world board has stations.</summary>
    static int? StationIn(string? payload) =>
        Fields.TryParse(Encoding.UTF8.GetBytes(payload ?? "")) is { } json && new Fields(json).IntOrNull("tile_id") is { } place
        && BoardData.For(GameDifficulty.Difficult).Tiles.ElementAtOrDefault(place) is { Type: TileType.TrainStation } ? place : null;

    void Count(LiveMatch match, MatchSeat seat, ChallengeQuestEventKind what, int? place = null)
    {
        if (seat.IsStillIn && Playing(Accounts[seat.UserId]) is { } progress && Advance(progress, what, match.Id) is { } report)
            match.SendFeedback(seat, new { kind = "challenge", feedback_id = NewId(), user_id = seat.UserId, show_ui = true, trigger_tile_id = place, challenge = report });
    }

    /// <summary>Counts a step of the player's mission and gives the news of it; null when the mission asks for something else or is done.</summary>
    JsonObject? Advance(ChallengesProgress progress, ChallengeQuestEventKind what, string matchId)
    {
        if (EnsureMission(progress) is not { } mission || mission.counts != what || progress.completedIn is not null)
            return null;
        var isDone = ++progress.count >= mission.target;
        var dice = isDone ? Plan.diceForAMission : 0;
        progress.dice += dice;
        progress.completedIn = isDone ? matchId : null;
        return Reply(progress, new { mission_progressed = true, mission_completed = isDone, dice_granted_for_mission = dice, client_show_feedback = true });
    }

    void GoOnAfter(string matchId, Account account)
    {
        if (ProgressOf(account) is not { } progress)
            return;
        if (progress.playedIn == matchId)
            progress.playedIn = null;
        if (progress.completedIn == matchId && Round.IsRunning)
            DrawMission(progress);
    }
}

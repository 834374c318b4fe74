/*
 * Tests the challenge event, in which missions bring dice and dice move the player along a path of
 * 100 tiles. The constructor brings the clock to the first mission day, reads the round's id and
 * enters, so each test starts as a joined player. Arrange sets up progress directly on the server,
 * while the calls under test go through the client. Row and Mission ask the server at each use and
 * therefore show the state after the last call or jump.
 */
using System.Text.Json.Nodes;

namespace Brelta.Server.Tests;

public sealed class ChallengesTests : IDisposable
{
    const string Roll = "challenge_roll_challenge_dice", Reroll = "challenge_reroll_mission";

    /// <summary>
    /// Indexes of the train stations on the board, used as the tile ids that a metro_land report
    /// can count.
    /// </summary>
    static readonly int[] stations = [.. BoardData.For(GameDifficulty.Difficult).Tiles.Index().Where(tile => tile.Item.Type == TileType.TrainStation).Select(tile => tile.Index)];

    readonly World world = new();
    readonly BareClient sara;
    readonly string challengeMinigameId;

    public ChallengesTests()
    {
        // World starts on a Saturday and the missions run from Sunday to Thursday. The jump must
        // come before the id is read and the round entered.
        world.Jump(TimeSpan.FromDays(1));
        sara = world.NewClient(me => (me.Player.level, me.Player.coin, me.Player.gem) = (5, 1000, 203));
        challengeMinigameId = (string)Row["challenge_id"]!;
        Call("challenge_enter_challenge_minigame");
    }

    public void Dispose() => world.Dispose();

    JsonNode Row => sara.Call("challenge_get_active_challenge_minigames")["challenge_minigames"]![0]!;

    string? Mission => (string?)Row["mission_quest_key"];

    JsonNode Call(string id) => sara.Call(id, new { challengeMinigameId });

    void Arrange(Action<ChallengesProgress> change) => world.Change(sara.UserId, me => change(me.Own<ChallengesProgress>()));

    /// <summary>
    /// The payload travels as text inside the request, so a test can also send what is no JSON.
    /// </summary>
    JsonNode Report(string payloadJson, string questEventKey = "metro_land") => sara.Call("challenge_report_quest_event", new { challengeMinigameId, questEventKey, payloadJson });

    JsonNode Report(int place) => Report($$"""{"tile_id":{{place}}}""");

    [Fact]
    public void ARollTakesOneDieAndStopsAtTheLastTile()
    {
        Assert.Equal("No dice", (string?)Call(Roll)["error"]);
        Arrange(progress => progress.dice = 3);
        var roll = Call(Roll);
        // The path begins on tile 1, so a throw of 4 leads to tile 5.
        Assert.Equal(1 + (int)roll["dice_value"]!, (int)roll["path_tile"]!);
        Assert.Equal((int)roll["path_tile"]!, (int)roll["path_position"]!);
        Assert.Equal(2, (int)roll["dice_inventory"]!);

        // On the finished day too.
        world.Jump(TimeSpan.FromDays(5));
        // From 99 any throw above 1 would overshoot, so the roll has to stop at 100. The next one
        // is refused without taking a die: two rolls out of 3 dice leave 1.
        Arrange(progress => progress.tile = 99);
        Assert.Equal(100, (int)Call(Roll)["path_tile"]!);
        Assert.Equal("Path completed", (string?)Call(Roll)["error"]);
        Assert.Equal(1, (int)Row["dice_inventory"]!);
    }

    [Fact]
    public void GemsBuyAMissionThatIsNeverTheSame()
    {
        for (var bought = 0; bought < 20; bought++)
        {
            // Some progress is needed here, or the check for 0 below would prove nothing about the
            // reroll.
            Arrange(progress => progress.count = 1);
            var before = Mission;
            var next = Call(Reroll);
            Assert.NotEqual(before, Mission);
            Assert.Equal(Mission, (string?)next["mission_quest_key"]);
            Assert.Equal(0, (int)next["mission_current"]!);
        }

        // Twenty rerolls at 10 gems have used 200 of the 203.
        var last = Mission;
        var refused = Call(Reroll);
        Assert.Equal(10, (int)refused["needGem"]!);
        Assert.Equal(3, (int)refused["haveGem"]!);
        Assert.Equal(3, sara.Account.Player.gem);
        Assert.Equal(last, Mission);
    }

    [Fact]
    public void MidnightBringsTheNextMissionUntilTheRoundIsOver()
    {
        for (var day = 1; day < 5; day++)
        {
            var before = Mission;
            var midnight = (long)Row["mission_next_reset_timestamp"]!;
            // Stops one second before the reset, then passes it by one second. Four such nights
            // lead from Sunday to Thursday, which has no further reset and shows 0.
            world.Jump(DateTimeOffset.FromUnixTimeSeconds(midnight - 1) - world.Server.Now);
            Assert.Equal(before, Mission);
            world.Jump(TimeSpan.FromSeconds(2));
            Assert.NotEqual(before, Mission);
        }

        Assert.Equal(0, (long)Row["mission_next_reset_timestamp"]!);
        world.Jump(TimeSpan.FromDays(1));
        Assert.Null(Mission);
        Assert.False((bool)Call(Reroll)["success"]!);
        Assert.Equal(203, sara.Account.Player.gem);
    }

    [Fact]
    public void AReportCountsOnlyEachStationOfAnOpenFakeOnlineGame()
    {
        Arrange(progress => progress.mission = "metro_land");
        // Even a real station counts for nothing while no game is open.
        Assert.Equal(0, (int)Report(stations[0])["mission_current"]!);

        sara.Call("start_fake_online_game");
        JsonNode[] forged = [Report(0), Report(-1), Report(999), Report("rubbish"), Report("[]"), Report($$"""{"tile_id":{{stations[0]}}}""", "pass_go")];
        Assert.All(forged, reply => Assert.Null(reply["mission_progressed"]));
        Assert.Equal([1, 1], new[] { Report(stations[0]), Report(stations[0]) }.Select(reply => (int)reply["mission_current"]!));

        // Two different stations complete the mission. Repeating the second one pays no more dice,
        // and the completed mission stays until the game's result is submitted.
        var done = Report(stations[1]);
        var again = Report(stations[1]);
        Assert.True((bool)done["mission_completed"]!);
        Assert.Equal(3, (int)done["dice_granted_for_mission"]!);
        Assert.Null(again["mission_completed"]);
        Assert.Equal(3, (int)again["dice_inventory"]!);
        Assert.Equal("metro_land", Mission);

        sara.Call("submit_fake_online_result", new { rank = 2 });
        Assert.NotEqual("metro_land", Mission);
    }
}

/*
 * Checks at a table, for each mission day, that a match begun before midnight keeps its mission
 * past midnight and gives it up once the player leaves.
 */
using System.Text.Json.Nodes;

namespace Brelta.Server.Tests;

public sealed class MissionAtMidnightTests : BareTable
{
    /// <summary>Sunday to Thursday, from the Saturday before.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(5)]
    public void AMissionLastsUntilTheEndOfTheMatchInWhichItIsPlayedFor(int day)
    {
        const string mission = "pass_go";
        // Day 1 gives the midnight after Sunday, day 5 the one after Thursday. The clock stops a
        // minute short of it, so Play(61) carries the running match across.
        var midnight = Tehran.StartOf(Tehran.DayOf(World.Now).AddDays(day + 1));
        World.Jump(midnight - World.Now - TimeSpan.FromMinutes(1));
        Find();
        var challengeMinigameId = (string)Row()["challenge_id"]!;
        Ali.Call("challenge_enter_challenge_minigame", new { challengeMinigameId });
        World.Change(Ali.UserId, me => me.Own<ChallengesProgress>().mission = mission);
        Array.ForEach(People, client => Join(client));
        World.Play(61);
        Assert.Equal(mission, Mission());

        World.Do(server => server.Announce(new PassedGo(Match, Seat(Ali))));
        Assert.Equal(1, (int)Row()["mission_current"]!);

        Send(Ali, OpCodes.PlayerLeft);
        Assert.NotEqual(mission, Mission());
        // Nothing follows Thursday's mission, so on day 5 it is null instead of a new one.
        Assert.Equal(day == 5, Mission() is null);

        JsonNode Row() => Ali.Call("challenge_get_active_challenge_minigames")["challenge_minigames"]![0]!;

        string? Mission() => (string?)Row()["mission_quest_key"];
    }
}

/*
 * Follows one player through the building event, where matches and chests bring tessik and floors
 * use it up. Row asks the server anew at each use, so after a jump it shows the round of that day.
 * Join has to come before anything can be earned, and once more in each new round. Most helpers
 * use the client's calls, but Join's extra tessik and Finish's match result go straight into the
 * server.
 */
using System.Text.Json.Nodes;

namespace Brelta.Server.Tests;

/// <summary>On a Saturday at noon: the round ends on Sunday night.</summary>
public sealed class BuildingTests : IDisposable
{
    readonly World world = new();
    readonly BareClient sara;

    public BuildingTests() => sara = world.NewClient(me => (me.Player.level, me.Player.coin) = (5, 1000));

    public void Dispose() => world.Dispose();

    JsonNode Row => sara.Call("building_get_active_building_minigames")["building_minigames"]![0]!;

    void Join(int tessik = 0)
    {
        sara.Call("building_enter_building_minigame", new { buildingMinigameId = (string)Row["building_id"]! });
        world.Change(sara.UserId, me => me.Own<BuildingProgress>().tessik += tessik);
    }

    JsonNode Build(string optionKey) => sara.Call("building_build_floor", new { buildingMinigameId = (string)Row["building_id"]!, optionKey });

    bool OpenChest() => (bool)sara.Call("building_open_chest")["success"]!;

    /// <summary>
    /// Books a result without playing a match and returns the tessik total told in the rewards, or
    /// -1 for a player who has not joined.
    /// </summary>
    int Finish(GameMode mode, int rank, int moneyLeft) =>
        (int)world.Do(server => server.Get<MatchRewards>().Book(server.Accounts[sara.UserId], "match", mode, rank, moneyLeft))["rewards"]!["building_remaining_drava"]!;

    /// <summary>
    /// The base is 200, to which a winner adds the money left: 4100 makes 4300, but rank 2 stays at
    /// 200. In 2 vs 2 half of it counts, 3500 of 7000. In the fake online game int.MaxValue adds
    /// just 3000.
    /// </summary>
    [Theory]
    [InlineData(GameMode.Online4Player, 1, 0, 200)]
    [InlineData(GameMode.Online4Player, 1, 4100, 4300)]
    [InlineData(GameMode.Online4Player, 2, 4100, 200)]
    [InlineData(GameMode.Online2Vs2, 1, 7000, 3700)]
    [InlineData(GameMode.FakeOnline4Player, 1, 900, 1100)]
    [InlineData(GameMode.FakeOnline4Player, 1, int.MaxValue, 3200)]
    public void AMatchPaysWhoHasJoinedAndTellsTheNewTotal(GameMode mode, int rank, int moneyLeft, int won)
    {
        Assert.Equal(-1, Finish(mode, rank, moneyLeft));
        Join(tessik: 50);
        Assert.Equal(50 + won, Finish(mode, rank, moneyLeft));
        Assert.Equal(50 + won, (int)Row["tessik_inventory"]!);
    }

    [Fact]
    public void FloorsArePaidOnceAndEndAtTheRoof()
    {
        Join(tessik: 2199);
        var refusal = Build("super_fancy");
        Assert.False((bool)refusal["success"]!);
        Assert.Equal(2200, (int)refusal["needTessik"]!);
        Assert.Equal(2199, (int)refusal["haveTessik"]!);
        Assert.False((bool)Build("palace")["success"]!);

        // Pays for seven purchases at 2200 and leaves 800. Six bring 3 floors each, 18 in all; the
        // seventh brings the 2 still missing to 20 and costs the full price.
        world.Change(sara.UserId, me => me.Own<BuildingProgress>().tessik = 7 * 2200 + 800);
        Assert.Equal([3, 3, 3, 3, 3, 3, 2], Enumerable.Range(0, 7).Select(_ => (int)Build("super_fancy")["floors_granted"]!));
        // A normal purchase costs 800, which the player has, so it is the finished tower that
        // refuses.
        Assert.False((bool)Build("normal")["success"]!);
        Assert.Equal(20, (int)Row["built_floor_count"]!);
        Assert.Equal(800, (int)Row["tessik_inventory"]!);

        // Nothing more is to be had for a finished tower.
        Assert.False(OpenChest());
        Assert.Equal(800, Finish(GameMode.Online4Player, rank: 1, moneyLeft: 500));
    }

    [Fact]
    public void TheChestOpensAtOnceAndThenEveryFourHours()
    {
        Assert.False(OpenChest());
        Join();
        Assert.True(OpenChest());
        Assert.False(OpenChest());
        world.Jump(TimeSpan.FromMinutes(239));
        Assert.False((bool)sara.Call("building_get_chest_status")["can_open"]!);
        Assert.False(OpenChest());
        // 239 and 1 minutes make four hours to the minute, and the limit itself already opens the
        // chest.
        world.Jump(TimeSpan.FromMinutes(1));
        Assert.True(OpenChest());
        Assert.Equal(1600, (int)Row["tessik_inventory"]!);
    }

    [Fact]
    public void TheFinishedDaySpendsButBringsNothingAndTheNextRoundBeginsBare()
    {
        Join(tessik: 1000);
        // It is Monday noon, after the end of the round: 1000 tessik can still be spent, but not
        // added to.
        world.Jump(TimeSpan.FromDays(2));
        Assert.False(OpenChest());
        Assert.Equal(1000, Finish(GameMode.Online4Player, rank: 1, moneyLeft: 500));
        Assert.Equal(200, (int)Build("normal")["tessik_inventory"]!);

        world.Jump(TimeSpan.FromDays(2));
        Join();
        Assert.Equal(0, (int)Row["built_floor_count"]!);
        Assert.Equal(0, (int)Row["tessik_inventory"]!);
        Assert.True(OpenChest());
    }
}

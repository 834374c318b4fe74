/*
 * Checks how players of a two against two match get side 1 or 2: from a raw side, from colour and
 * seat, from their party, or from what the server sent.
 */
namespace Brelta.Rules.Tests;

public sealed class TwoVsTwoTests
{
    /// <summary>
    /// Red comes with both results, so there the side decides: 1 stays 1 and 5 becomes 2.
    /// </summary>
    [Theory]
    [InlineData(0, PlayerColorType.Blue, 2)]
    [InlineData(1, PlayerColorType.Red, 1)]
    [InlineData(5, PlayerColorType.Red, 2)]
    [InlineData(-1, PlayerColorType.Green, 1)]
    public void ARawSideIsReadInOneWay(int side, PlayerColorType color, int expected) =>
        Assert.Equal(expected, TwoVsTwoTeamSides.Normalize(side, color));

    /// <summary>
    /// With side -1, colour 1 gives side 1 even to seat 3; with colour 0 the seat decides, 3 giving
    /// 2 and 2 giving 1. A side of 0 goes before the colour and gives 2.
    /// </summary>
    [Theory]
    [InlineData(-1, 3, 0, 2)]
    [InlineData(-1, 2, 0, 1)]
    [InlineData(-1, 3, 1, 1)]
    [InlineData(0, 0, 1, 2)]
    public void ATeamColourCountsBeforeTheSeat(int side, int seat, int color, int expected) =>
        Assert.Equal(expected, TwoVsTwoTeamSides.ResolveAuthoritativeTeamSide(side, seat, color));

    /// <summary>
    /// Blank and repeated party entries do not count. A side has two places, so the third friend
    /// lands on the other one, and a party of one gets no assignment.
    /// </summary>
    [Theory]
    [InlineData("p1,p2,x,y", "p1,p2", "p1:1 p2:1 x:2 y:2")]
    [InlineData("x,p2,y,p1", "p1,,p2,p1", "p1:1 p2:1 x:2 y:2")]
    [InlineData("p1,p2,p3,x", "p1,p2,p3", "p1:1 p2:1 p3:2 x:2")]
    [InlineData("p1,x,y,z", "p1", "")]
    public void FriendsPlayTogether(string users, string party, string expected)
    {
        var sides = TwoVsTwoPartyTeamAssignment.AssignSides(users.Split(','), party.Split(','));

        Assert.Equal(expected, string.Join(' ', sides.OrderBy(side => side.Key).Select(side => $"{side.Key}:{side.Value}")));
    }

    [Fact]
    public void AServerThatSendsBothSidesIsBelieved()
    {
        // The second entry has no usable side, so its colour 2 has to supply the other one.
        MatchmakingData[] entries = [new() { user_id = "a", side = 1 }, new() { user_id = "b", side = -1, color = 2 }];

        Assert.True(TwoVsTwoPartyTeamAssignment.ServerSentDistinctTeamSides(entries));
        Assert.True(TwoVsTwoPartyTeamAssignment.PartyOfTwoWouldBeSplit(entries, ["a", "b"]));
        Assert.False(TwoVsTwoPartyTeamAssignment.PartyOfTwoWouldBeSplit(entries, ["a", "stranger"]));
    }
}

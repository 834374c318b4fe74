/*
 * Checks which seats belong together and which colour marks their tiles. In a match of two against
 * two, the seats alternate between Blue and Red, whichever numbering the sides use. In other
 * matches a shared colour makes no team.
 */
namespace Brelta.Client.Tests.Game;

public sealed class TeamTests
{
    [Theory]
    [InlineData(new[] { 1, 2, 1, 2 }, "Blue Red Blue Red")]
    [InlineData(new[] { 1, 0, 1, 0 }, "Blue Red Blue Red")]
    [InlineData(new[] { -1, -1, -1, -1 }, "Blue Red Blue Red")]
    public void TwoAgainstTwoASeatWearsTheColourOfItsSide(int[] sides, string colors)
    {
        using var match = new MatchFixture(GameMode.FakeOnline2Vs2Player, GameDifficulty.Difficult);
        foreach (var seat in match.Manager.playerList)
        {
            // Sides may come as 1 and 2, as 1 and 0, or as -1 for every seat. In the last case
            // only the seating order can tell the two teams apart.
            seat.config.side = sides[seat.id];
            seat.ApplyTwoVsTwoTeamVisuals();
        }

        Assert.Equal(colors, string.Join(' ', match.Manager.playerList.Select(seat => seat.GetTileOwnerMarkColor())));
        Assert.True(match[1].IsSameTeamAs(match[3]));
        Assert.False(match[1].IsSameTeamAs(match[2]));
    }

    [Fact]
    public void InOtherMatchesEverySeatStandsForItself()
    {
        using var match = new MatchFixture(GameMode.OfflineBot);
        match[1].config.playerColorType = match[2].config.playerColorType;
        Assert.False(match[1].IsSameTeamAs(match[2]));
        Assert.True(match[1].IsSameTeamAs(match[1]));
        match[1].config.playerColorType = PlayerColorType.None;
        // With no colour type set, the mark falls back on the colour in the player's info, where 2
        // gives Green.
        match[1].config.playerInfo.color = 2;
        Assert.Equal(PlayerColorType.Green, match[1].GetTileOwnerMarkColor());
    }
}

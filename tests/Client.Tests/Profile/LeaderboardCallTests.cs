/*
 * Feeds raw server replies to the leaderboard calls and checks what the game makes of them,
 * including replies that are empty, unreadable or refused.
 */
namespace Brelta.Client.Tests.Profile;

public sealed class LeaderboardCallTests : CallFixture
{
    /// <summary>
    /// A null row and a row whose metadata is null are dropped, while a row without metadata stays
    /// with a threshold of 1. Level 2 gives 17.
    /// </summary>
    [Theory]
    [InlineData("{'top_players':[{'display_name':'Sara','metadata':{'level':2}},null,{'display_name':'Nobody','metadata':null},{'display_name':'Ali'}]}", "Sara:17 Ali:1")]
    [InlineData("{'top_players':{}}", "")]
    [InlineData("rubbish", "")]
    [InlineData("", "")]
    public void EveryRowBecomesAPlayer(string reply, string rows) => Assert.Equal(
        rows, string.Join(' ', Loader.FetchLeaderboardData(Json(reply)).top_players.Select(row => $"{row.metadata.playerName}:{row.metadata.levelUpThreshold}")));

    [Theory]
    [InlineData(" ", "{'success':true}", "invalid_history_key")]
    [InlineData(" w1 ", null, "null_response")]
    [InlineData(" w1 ", "null", "parse_failed")]
    [InlineData(" w1 ", "{'error':'taken'}", "taken")]
    public void AClaimThatFailsSaysWhy(string key, string? reply, string error)
    {
        Server.Answer("claim_leaderboard_reward", reply);
        var claim = Finish(Handler.ClaimLeaderboardReward(key, ""));
        Assert.False(claim.success);
        Assert.Equal(error, claim.error);
        // A blank key is turned down before anything is sent; " w1 " goes out trimmed.
        Assert.Equal(key == " " ? [] : ["claim_leaderboard_reward {'history_key':'w1'}"], Server.Sent);
    }
}

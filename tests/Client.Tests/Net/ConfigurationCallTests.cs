/*
 * Checks calls that fetch configuration: what they report without data, when they give up, and how
 * the last match is read from replies of different shapes.
 */
namespace Brelta.Client.Tests.Net;

public sealed class ConfigurationCallTests : CallFixture
{
    [Fact]
    public void ASkippedCallSucceedsWithoutData()
    {
        // Both calls succeed, one with null and the other with an empty text, and both requests
        // still reach the server in order. The null id is sent as ''.
        Assert.Equal(new(true, null), Finish(Handler.GetLevelupThreshold(3)));
        Assert.Equal(new(true, ""), Finish(Handler.UpdateUserAbTest(null, "B", null, force: true)));
        Assert.Equal(
            ["get_level_up_threshold {'level':3}", "update_user_ab_test {'key':'rewards_v1','force':true,'value':{'id':'','ab_test_type':1,'details':'B'}}"],
            Server.Sent);
    }

    [Fact]
    public void TheStartGivesUpAfterFiveSecondsWhileTheRulesAreWaitedFor()
    {
        Server.Silent.Add("get_game_config_blob");
        // Both calls wait for the same silent answer. After 4.9 seconds neither has ended, at 5
        // the statics fail, and the rules wait on without a warning of their own, which Single
        // proves.
        var statics = Handler.FetchStatics();
        var rules = Handler.FetchRules();
        Game.Play(4.9);
        Assert.False(statics.IsCompleted);
        Assert.Equal(new(false, ""), Finish(statics));
        Assert.False(rules.IsCompleted);
        Assert.EndsWith("FetchGameConfigBlob (Statics):RPC 'get_game_config_blob' timed out after 5000ms.", Assert.Single(Warnings));
    }

    /// <summary>
    /// Both spellings of the names are read, at the top or inside a wrapper. In the third row the
    /// empty id and the 7 are passed over, and the match in "payload" goes before the one in
    /// "data". Odd entries, such as a number among the players, do not spoil the rest.
    /// </summary>
    [Theory]
    [InlineData("{'data':{'recent_match':{'match_id':'m'}}}", "m")]
    [InlineData("{'recentMatch':{'matchId':'m','serverTurnOrchestration':'1','playersData':{'players':[7,{'user_id':'a','bot':{},'metadata':{'badges':['x']}}]}}}", "m")]
    [InlineData("{'recentMatch':{'matchId':''},'data':{'recentMatch':{'matchId':'late'}},'payload':{'recentMatch':7,'recent_match':{'matchId':'m'}}}", "m")]
    [InlineData("{'gameInfo':'text'}", null)]
    public void TheLastMatchIsFoundWhereverTheServerPutsIt(string reply, string? match) =>
        Assert.Equal(match, Loader.LoadGameInfo(Json(reply))!.recentMatch?.matchId);
}

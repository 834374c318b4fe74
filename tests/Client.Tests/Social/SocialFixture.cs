/*
 * Puts a logged-in player on top of CallFixture. The constructor connects through BuiltIns, which
 * serves as HTTP client and socket alike, and then makes Store and gives it its player; derived
 * constructors run afterwards and may add answers.
 */
namespace Brelta.Client.Tests;

/// <summary>A player who is logged in to a server whose remote calls and built-in operations are both scripted.</summary>
public abstract class SocialFixture : CallFixture
{
    protected SocialFixture()
    {
        BuiltIns = new(Game.Clock.Now);
        Game.Own(new ServerLine { Address = new("http://127.0.0.1:1"), Key = "", MakeHttp = () => BuiltIns, MakeSocket = () => BuiltIns });
        Finish(Server.Connect(null, null));
        Assert.True(Server.IsConnected);
        // Drops what connecting sent, so that a test finds its own calls.
        Server.Sent.Clear();
        Store = NewStore();
        Store.thisPlayer = new() { UserId = ScriptedBuiltIns.Me };
    }

    protected ScriptedBuiltIns BuiltIns { get; }

    protected AllData Store { get; }

    protected Loader Loader { get; } = new(new StaticData());

    protected static string User(string id) => $"{{'id':'{id}','username':'{id}','display_name':'Name of {id}','metadata':'{{}}'}}";

    /// <summary>JSON as a text inside JSON.</summary>
    protected static string Nested(string json) => $"'{json.Replace("'", "\\'")}'";

    /// <summary>
    /// The text in more goes straight before the key, so it must bring its own trailing comma.
    /// </summary>
    protected static string ListOf(string key, IEnumerable<string> items, string more = "") => $"{{{more}'{key}':[{string.Join(',', items)}]}}";

    protected static string ChannelMessage(string id, string content, int code = 0, string sender = "ann") =>
        $"{{'message_id':'{id}','code':{code},'sender_id':'{sender}','username':'{sender}','create_time':'2026-01-02T03:04:05Z','content':{Nested(content)}}}";
}

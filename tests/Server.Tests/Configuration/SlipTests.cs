/*
 * Spoils all built-in JSON files at once and checks that a newcomer gets the same answers as
 * before. Questions gathers the calls by reflection from the CallAttribute on the server's
 * methods, so a new call whose id fits is covered without a change here. AssertAnswersStay asks
 * them all, writes the spoilt files into the folder of the running server and asks again. The
 * tests then look at the reports, which tell whether the change was taken for a slip or accepted.
 */
using System.Net;
using System.Reflection;
using System.Text.RegularExpressions;
using Nakama;

namespace Brelta.Server.Tests;

public sealed class SlipTests : IDisposable
{
    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("slips-");
    readonly List<string> reports = [];

    public void Dispose() => folder.Delete(recursive: true);

    /// <summary>Every call that only asks.</summary>
    static IEnumerable<(string Id, string Payload)> Questions =>
        from type in typeof(Feature).Assembly.GetTypes()
        from method in type.GetMethods(BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
        from call in method.GetCustomAttributes<CallAttribute>()
        where call.Id.Contains("get_") || call.Id.StartsWith("fetch_", StringComparison.Ordinal)
        select (call.Id, call.Key is null ? "{}" : $$"""{"{{call.Key}}":"{{call.Value}}"}""");

    /// <summary>The slip is made wherever it can be, in all files that an operator can replace.</summary>
    [Theory]
    [InlineData(@"(?<!\[)\]", ",null]", "prices", "$.categories[9]")]
    [InlineData(@":""[^""]*""", ":null", "prices", "$.categories[0].kind")]
    [InlineData(@"""[^""]*"":""[^""]*"",", "", "prices", "$.categories[0].rarities[0]")]
    [InlineData("Common", "common", "prices", "$.categories[0].rarities[0].rarity")]
    [InlineData(@"""kind"":""avatars""", @"""kind"":""avatar""", "prices", "$.categories[0].kind")]
    [InlineData(@"""(Coin|coinCount)"":", @"""$1"":-", "prices", "$.categories[0].rarities[0].price.Coin")]
    [InlineData(@"""content"":", @"""content"":-", "wheel", "$[0].content")]
    [InlineData(@"""SALAM"":{.*?}}", @"""SALAM"":null", "gifts", "$.codes.SALAM")]
    [InlineData(@"""startsOn"":""Saturday"",", "", "side-games", "$.puzzle")]
    [InlineData(@"""counts"":""[^""]*"",", "", "side-games", "$.challenge.missions[0]")]
    public async Task WithASlipInEveryFileANewcomerStillGetsEveryAnswer(string pattern, string replacement, string name, string place)
    {
        // The pattern is applied throughout each file. The first one, for example, appends null to
        // arrays that aren't empty, so the nine categories of prices, 0 to 8, get a bad one at
        // index 9, which is the place expected in the report.
        await AssertAnswersStay(pattern, replacement);
        Assert.All(reports, report => Assert.Contains(".json can't be used (", report));
        Assert.Contains(reports, report => report.Contains($"{name}.json can't be used ({place})"));
    }

    /// <summary>
    /// The opposite of a slip: these keys are optional, so files without them must be accepted
    /// silently.
    /// </summary>
    [Theory]
    [InlineData("text_en")]
    [InlineData("goods")]
    [InlineData("realTimeGifts")]
    [InlineData("goftino")]
    [InlineData("item")]
    public async Task WhatTheGameCanDoWithoutMayBeMissing(string key)
    {
        // Matches a string, a whole number or an object without nested braces.
        const string value = @"(""[^""]*""|\d+|{[^{}]*})";
        // One comma goes with the member, either the one before or the one after, so that the JSON
        // stays valid. A member that stands alone in its object has neither and remains.
        await AssertAnswersStay($@",""{key}"":{value}|""{key}"":{value},", "");
        Assert.Empty(reports);
    }

    async Task AssertAnswersStay(string pattern, string replacement)
    {
        using var server = (await RunningServer.TryStart(folder.FullName, new IPEndPoint(IPAddress.Loopback, 0), reports.Add))!;
        var client = new Nakama.Client(server.Address, "", new HttpRequestAdapter(new HttpClient()));
        var answered = await Ask(client, "before");
        // The folder is made after the first round of questions, so that round is answered from
        // the built-in content and the running server must notice the files by itself.
        var content = folder.CreateSubdirectory("content").FullName;
        foreach (var file in typeof(ServerContent).Assembly.GetManifestResourceNames().Where(name => name.EndsWith(".json", StringComparison.Ordinal)))
        {
            // Parsing and writing again gives JSON without spaces, on which the patterns rely.
            var text = new ServerContent().Read<JsonNode>(Path.GetFileNameWithoutExtension(file)).ToJsonString();
            await File.WriteAllTextAsync(Path.Combine(content, file), Regex.Replace(text, pattern, replacement));
        }

        // Compares which calls were answered, not what the answers said.
        Assert.Equal(answered, await Ask(client, "after"));
    }

    /// <summary>Which questions get an answer.</summary>
    static async Task<List<string>> Ask(IClient client, string newcomer)
    {
        // Each round has a device of its own, so that nothing the first round did to its account
        // affects the second.
        var session = await client.AuthenticateDeviceAsync($"the-device-of-a-newcomer-{newcomer}");
        List<string> answered = [];
        foreach (var (id, payload) in Questions)
        {
            try
            {
                // A refusal arrives as an ordinary reply with success false, so it has to be told
                // apart here, while an error status is thrown and caught below. Both leave the
                // question out of the list.
                if (!(await client.RpcAsync(session, id, payload)).Payload.Contains("\"success\":false"))
                    answered.Add($"{id} {payload}");
            }
            catch (ApiResponseException)
            {
                // It wants to know more.
            }
        }

        return answered;
    }
}

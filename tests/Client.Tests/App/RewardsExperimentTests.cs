/*
 * Follows the rewards experiment from the remote settings to the server and into analytics.
 * Configs and Server are fakes that supply a variant and record what the server is told. Start
 * acts as a new run of the program over the same preferences, and Connect as a login that first
 * sends a pending variant and then searches for one in the background. A variant found during one
 * run is therefore sent only at a later connect.
 */
namespace Brelta.Client.Tests.App;

public sealed class RewardsExperimentTests : IDisposable
{
    sealed class Configs : IRemoteConfigs
    {
        public bool IsReady { get; set; }
        public string? Value { get; set; }
        public string AsJson { get; set; } = "{}";
        public string AbTestId { get; set; } = "";
        public string AbVariantId { get; set; } = "";
        public string? Find(string key) => key == "rewards_v1" ? Value : null;
        public event Action? Updated;
        public void Update() => Updated?.Invoke();
    }

    /// <summary>
    /// A null reply stands for a failed call; any other text is returned as a success, even if it
    /// can't be parsed.
    /// </summary>
    sealed class Server(string? reply) : ServerHandler(new NakamaConnection(), new StaticData())
    {
        public List<string> Told { get; } = [];

        public override Task<ServerResult<string>> UpdateUserAbTest(string? experimentKey, string? variant, string? gaId, bool force)
        {
            Told.Add($"{experimentKey} {variant} {gaId}");
            return Task.FromResult(new ServerResult<string>(reply is not null, reply));
        }
    }

    readonly HeadlessHost host = new(seed: 1);
    readonly Configs configs = new();
    readonly AnalyticsJournal journal = new();

    public void Dispose() => host.Dispose();

    /// <summary>A start of the program with the preferences that the last one left.</summary>
    AnalyticsManager Start(bool release = true)
    {
        // Clears the single instance so that a new manager can take its place, while the host's
        // preferences stay.
        Single<AnalyticsManager>.Clear();
        return new AnalyticsManager(journal, configs) { RELEASEMODE = release };
    }

    bool Connect(Server server)
    {
        var statics = new StaticData();
        var data = new AllData(new Loader(statics), server, new PartyNetworkGameManager());
        // The pending variant is sent before the search starts, so this result never includes what
        // the search finds afterwards.
        var applied = data.ApplyPendingAbTestToServerAsync().Result;
        data.StartBackgroundGaAbFetch();
        return applied;
    }

    /// <summary>
    /// Comments and a trailing comma are accepted, and the number 2 is read as the text "2". AsJson
    /// gives back a tidy form with all values as text.
    /// </summary>
    [Fact]
    public void TheOperatorsFileMayBeWrittenByHand()
    {
        var file = Content.PathOf("Stackwell/RemoteConfigs.json");
        File.WriteAllText(file, """
            {
              // Not the name of any experiment, since other tests may read this, too.
              "of_a_test": 2,
              "another": "B",
            }
            """);
        try
        {
            var configs = RemoteConfigsFile.Load()!;
            Assert.Equal(["2", "B"], new[] { "of_a_test", "another" }.Select(configs.Find));
            Assert.Equal("""{"of_a_test":"2","another":"B"}""", configs.AsJson);
        }
        finally
        {
            // The file lies in the content folder that other tests may read, so it goes even when
            // an assertion fails.
            File.Delete(file);
        }
    }

    /// <summary>
    /// The value under the key comes first, then the whole JSON with its key in any case, and last
    /// the variant id. 1 and "ctrl" mean A, 2 and "v2" mean B. A broken value ends the search with
    /// no variant although "ctrl" is there, whereas JSON that can't be read is passed over. An id
    /// taken from the last source joins test and variant, as in "t1:v2".
    /// </summary>
    [Theory]
    [InlineData("2", "{}", "", "B", "")]
    [InlineData(" a ", "{}", "", "A", "")]
    [InlineData("""{"id":"x7","ab_test_type":1,"details":"1"}""", "{}", "", "A", "x7")]
    [InlineData("""{"id":7,"ab_test_type":"1","details":2}""", "{}", "", "B", "7")]
    [InlineData("""{"id":""", "{}", "ctrl", null, "")]
    [InlineData(null, """{"Rewards_V1":"B"}""", "ctrl", "B", "")]
    [InlineData(null, """{"rounds":5,"rewards_v1":2}""", "ctrl", "B", "")]
    [InlineData(null, "{}", "CTRL", "A", "t1:CTRL")]
    [InlineData(null, "no json", "v2", "B", "t1:v2")]
    [InlineData(null, "{}", "", null, "")]
    public void TheVariantIsReadWhereverTheServiceKeepsIt(string? value, string json, string variantId, string? variant, string id)
    {
        configs.Value = value;
        configs.AsJson = json;
        configs.AbTestId = "t1";
        configs.AbVariantId = variantId;
        Assert.Equal(variant is not null, Start().TryGetGaRewardsAbTest(out var read, out var readId, out _));
        Assert.Equal(variant, read);
        Assert.Equal(id, readId);
    }

    [Fact]
    public void AVariantReachesTheServerAtTheNextConnectAndOnlyOnce()
    {
        var server = new Server("""{"variant":"B","status":"APPLIED"}""");
        Start();
        Assert.False(Connect(server));
        host.Play(1);
        // Set while the background search is running. It is found and kept, but nothing is told in
        // this run.
        configs.Value = "2";
        host.Play(1);
        Assert.Empty(server.Told);

        Start();
        Assert.True(Connect(server));
        Start();
        Assert.False(Connect(server));
        // The text ends in a space because no id came with the variant.
        Assert.Equal(["rewards_v1 B "], server.Told);
        // The first line says A although no variant was known yet.
        Assert.Equal(["dimension 01 = A", "dimension 01 = B", "dimension 01 = B"], journal.Lines);
    }

    /// <summary>
    /// A failed call and the status "sticky" leave the variant pending, so the second connect asks
    /// again; "SET" and an unreadable reply settle it. The variant in the reply replaces the local
    /// one in analytics even when it will be asked again. An unreadable reply leaves B.
    /// </summary>
    [Theory]
    [InlineData(null, 2, "B")]
    [InlineData("""{"variant":"A","status":"sticky"}""", 2, "A")]
    [InlineData("""{"variant":"A","status":"SET"}""", 1, "A")]
    [InlineData("broken", 1, "B")]
    public void TheServerIsAskedAgainUntilItTakesAVariant(string? reply, int told, string counted)
    {
        // Puts B in the preferences as pending, without a search.
        Start().SavePendingAbIfChanged("B", null);
        var server = new Server(reply);
        Connect(server);
        Connect(server);
        Assert.Equal(told, server.Told.Count);
        Assert.Equal($"dimension 01 = {counted}", journal.Lines.Last());
    }

    [Fact]
    public void TheSearchForAVariantEndsAfterAMinute()
    {
        Start().StartBackgroundRewardsAbFetch();
        host.PlayUntil(() => host.Lines.Exists(line => line.Text.Contains("bg_fetch_no_enrollment")));
        // No variant is ever set, so the search has to give up by itself, between 60 and 62
        // seconds.
        Assert.InRange(host.Clock.Real, 60, 62);
    }

    [Fact]
    public void ADeveloperCanTryOutAVariantAndAPlayerCannot()
    {
        Start(release: false).SetAbTestFakeVariant("a");
        Assert.Equal("A", Start(release: false).GetRemoteConfigsValue("rewards_v1", ""));
        // The tried variant is still in the preferences, but a release build ignores it and
        // returns the given default.
        Assert.Equal("", Start().GetRemoteConfigsValue("rewards_v1", ""));
    }

    [Fact]
    public void TheDiagnosticLineHidesWhatOpensTheAccount()
    {
        Start();
        // Raises the event that the new manager listens to, which makes it write the diagnostic
        // line.
        configs.Update();
        var line = Assert.Single(host.Lines, line => line.Text.Contains("diag reason=OnRemoteConfigsUpdated")).Text;
        Assert.Contains($"customUserId='{DeviceId.ForReports}' deviceUniqueIdentifier='{DeviceId.ForReports}'", line);
        Assert.DoesNotContain(DeviceId.Current, line);
    }
}

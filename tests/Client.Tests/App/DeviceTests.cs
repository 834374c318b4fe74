/*
 * Covers what depends on the device and the edition of the game: the answer to the microphone
 * request, the check for an outdated version, and the build settings with their fallbacks. The
 * tests put nodes or settings into a headless host and read back preferences, opened pages or
 * computed addresses. The build settings are static, so a test sets those it needs before it reads
 * anything from them.
 */
namespace Brelta.Client.Tests.App;

public sealed class DeviceTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(MicrophoneAnswer.Granted, true, 0, 1)]
    [InlineData(MicrophoneAnswer.Denied, false, 0, 0)]
    [InlineData(MicrophoneAnswer.DeniedAndDontAskAgain, false, 1, 0)]
    public void ANoToTheMicrophoneSwitchesVoiceOff(MicrophoneAnswer answer, bool granted, int dontAsk, int voice)
    {
        // Voice starts switched on, so a 0 at the end can only come from the refusal. Only the
        // answer that forbids asking again also sets the don't-ask key.
        Preferences.Current.Set("VoiceSetting", 1);
        host.Own(new Microphone { IsGranted = false, Ask = () => Task.FromResult(answer) });
        List<bool> told = [];
        // Subscribed before the check, because the answer is a task already completed and the
        // result is read without playing a frame.
        PermissionCtrl.MicrophonePermissionCallback += told.Add;
        host.Root.Add(new PermissionCtrl()).CheckPermission();

        Assert.Equal([granted], told);
        Assert.Equal(dontAsk, Preferences.Current.GetInt(PermissionCtrl.VoiceDontAskAgainKey));
        Assert.Equal(voice, Preferences.Current.GetInt("VoiceSetting"));
    }

    /// <summary>
    /// Force makes the check stricter: 5 against a last stable 3 passes without it and fails with
    /// it, while 4 against 4 passes even then. A version below the last stable one, 4 against 5,
    /// fails without force too.
    /// </summary>
    [Theory]
    [InlineData(5, 3, true, false)]
    [InlineData(5, 3, false, true)]
    [InlineData(4, 5, false, false)]
    [InlineData(4, 4, true, true)]
    public void AVersionThatTheServerNoLongerTakesIsLedToTheStoreOnce(int version, int lastStable, bool force, bool passes)
    {
        StackwellRuntime.SetConfigForEditor(new BuildConfig { StoreListingUrl = "https://store.example/game" });
        var checker = host.Root.Add(new VersionChecker());
        // Called twice on purpose: the second call must give the same answer, and one press must
        // still open the store only once.
        checker.CheckVersion(version, lastStable, force);
        Assert.Equal(passes, checker.CheckVersion(version, lastStable, force));
        Assert.Equal(!passes, checker.IsOpen);
        if (passes)
            return;
        host.Play(0.5);
        host.Press(checker.Find<Button>()!);
        Assert.Single(host.Browsed);
    }

    [Fact]
    public void EditionsDifferAndMissingSettingsHaveAnswers()
    {
        Assert.Equal("1.0.0", StackwellRuntime.Config!.ClientVersion);
        // Without any settings each property answers with a fallback instead of failing.
        StackwellRuntime.SetConfigForEditor(null);
        Assert.Equal(24, StackwellRuntime.GameplayVersionCode);
        Assert.Equal(Market.Myket, StackwellRuntime.ActiveMarket);
        Assert.Equal(ServerEnvironment.Local, StackwellRuntime.ServerEnvironment);
        Assert.Equal("", StackwellRuntime.NakamaHost);
        // A version code of 0 and a blank product name count as missing, so they give 24 and
        // "sunmarsh". The Google Play icon applies to that market alone; HillaPay keeps "die".
        var config = new BuildConfig { GameplayVersionCode = 0, ServerEnvironment = ServerEnvironment.Main, GooglePlayAppIcon = "crown", MainServerHost = "main.example", TestServerHost = "test.example", GooglePlayProductName = " " };
        StackwellRuntime.SetConfigForEditor(config);
        Assert.Equal(24, StackwellRuntime.GameplayVersionCode);
        Assert.Equal("main.example", StackwellRuntime.NakamaHost);
        Assert.Equal("sunmarsh", config.ProductNameFor(Market.GooglePlay));
        Assert.Equal("ولاکور", config.ProductNameFor(Market.HillaPay));
        // A bare host gets the configured scheme and port 7350, and spaces around it are dropped.
        // Port 443 vanishes from the text because it is the default for https. An address with its
        // own scheme is kept and gets no port added, and an empty one gives null.
        foreach (var (host, address) in new[]
        {
            ("", null), ("10.0.0.1", "https://10.0.0.1:7350/"), (" 10.0.0.1:80 ", "https://10.0.0.1:80/"), ("10.0.0.1:443", "https://10.0.0.1/"),
            ("http://10.0.0.1:7350/", "http://10.0.0.1:7350/"), ("http://play.example", "http://play.example/"),
        })
        {
            StackwellRuntime.SetConfigForEditor(new BuildConfig { TestServerHost = host, ServerScheme = "https" });
            Assert.Equal(address, ServerLine.Current.Address?.AbsoluteUri);
            Assert.True(ServerLine.Current.BeforeConnecting().IsCompletedSuccessfully);
        }

        // Not taken for none, or the game would start a server of its own.
        StackwellRuntime.SetConfigForEditor(new BuildConfig { TestServerHost = "10.0.0.1:73500" });
        // 73500 is above 65535, the highest port. The address is still not null, and the mistake
        // comes out when connecting.
        Assert.NotNull(ServerLine.Current.Address);
        // The exception has to be thrown by the call itself: Wait would wrap one from a failed
        // task in an AggregateException, and this assertion wouldn't accept that.
        Assert.Contains(RichText.Name("10.0.0.1:73500"), Assert.Throws<ServerStartException>(() => ServerLine.Current.BeforeConnecting().Wait()).Message);
        Assert.Equal("crown", config.AppIconFor(Market.GooglePlay));
        Assert.Equal("die", config.AppIconFor(Market.HillaPay));
    }
}

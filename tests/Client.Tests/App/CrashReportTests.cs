/*
 * Checks when crash reporting starts and what a report contains. The main test runs a small HTTP
 * server on the local machine, logs an error before the reporter starts, and waits for the report
 * that Receive picks out on a background thread. A blocking collection hands its text over to the
 * test thread. The server has to listen before the reporter gets its address.
 */
using System.Collections.Concurrent;
using System.IO.Compression;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Brelta.Client.Tests.App;

public sealed class CrashReportTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    [Fact]
    public void WithoutAnAddressNothingIsSent()
    {
        // Null settings and a blank address are treated alike: no reporter is returned, and each
        // attempt logs one line, two in all.
        Assert.Null(CrashReports.Start(null, "myket"));
        Assert.Null(CrashReports.Start(new GlitchTipRuntimeConfig { Dsn = " " }, "myket"));
        Assert.Equal(2, host.Lines.Count(line => line.Text.StartsWith("[GlitchTip] Missing DSN")));
    }

    [Fact]
    public void ALoggedErrorReachesTheServerInTheSettingsWithoutTheDevicesSecret()
    {
        using var server = new HttpListener();
        var port = FreePort();
        server.Prefixes.Add($"http://127.0.0.1:{port}/");
        server.Start();
        using var reports = new BlockingCollection<string>();
        // A background thread can't keep the process alive if no report ever comes.
        new Thread(() => reports.Add(Receive(server))) { IsBackground = true }.Start();

        using (var analytics = new AnalyticsManager(new AnalyticsJournal(), RemoteConfigsFile.Load()))
        {
            // Both come before the reporter, which starts behind the first screen.
            analytics.KeepEarlyErrors(host);
            analytics.SetFirebaseUserId("early-bird");
            Log.Error("Board", "the tile is gone");
            analytics.StartCrashReports(new GlitchTipRuntimeConfig { Dsn = $"http://key@127.0.0.1:{port}/1" });
        }

        // The manager has been disposed by now. The time limit turns a lost report into a failure
        // instead of an endless wait.
        Assert.True(reports.TryTake(out var report, TimeSpan.FromSeconds(20)));
        Assert.Contains("early-bird", report);
        // The report must carry the identifier made for reports and must not contain the device's
        // actual one.
        Assert.Contains(DeviceId.ForReports, report);
        Assert.DoesNotContain(DeviceId.Current, report);
    }

    /// <summary>
    /// Answers every request, but returns only the body that holds the logged error, so other
    /// messages from the reporter may come first. A body marked as gzip is unpacked before it is
    /// searched.
    /// </summary>
    static string Receive(HttpListener server)
    {
        while (true)
        {
            var call = server.GetContext();
            using var body = new MemoryStream();
            using (var unpacked = call.Request.Headers["Content-Encoding"] == "gzip" ? new GZipStream(call.Request.InputStream, CompressionMode.Decompress) : call.Request.InputStream)
                unpacked.CopyTo(body);
            call.Response.Close();
            var text = Encoding.UTF8.GetString(body.ToArray());
            if (text.Contains("the tile is gone"))
                return text;
        }
    }

    static int FreePort()
    {
        // Port 0 lets the system choose a free port. The probe is disposed on return, which
        // releases the port for the listener, whose prefix needs a definite number.
        using var probe = new TcpListener(IPAddress.Loopback, 0);
        probe.Start();
        return ((IPEndPoint)probe.LocalEndpoint).Port;
    }
}

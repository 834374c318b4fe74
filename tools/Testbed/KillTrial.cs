using System.Diagnostics;
using Nakama;

namespace Brelta.Testbed;

/// <summary>Kills the real server's process while players are spending, again and again on the same data.</summary>
public sealed class KillTrial(int seed) : IDisposable
{
    const int Players = 4, CoinsForEachGem = 7;

    sealed class Spender(string deviceId)
    {
        public string DeviceId => deviceId;

        public int Answered { get; set; }
    }

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("killed-server-");
    readonly Random random = new(seed);
    int accounts;

    /// <summary>What is wrong afterwards: an answered change that is missing, or one that is half done.</summary>
    public async Task<List<string>> KillOnce()
    {
        var program = Path.Combine(AppContext.BaseDirectory, "Brelta.Server.dll");
        using var process = Process.Start(new ProcessStartInfo("dotnet", [program, "--port", "0", "--data", folder.FullName]) { RedirectStandardOutput = true })!;
        List<Spender> spenders = [];
        Task[] spending;
        try
        {
            var greeting = await process.StandardOutput.ReadLineAsync().WaitAsync(TimeSpan.FromSeconds(30)) ?? throw new InvalidOperationException("The server did not start.");
            var busy = new TaskCompletionSource();
            spending = [.. Enumerable.Range(0, Players).Select(_ => Spend(new Uri(greeting.Split(' ')[^1]), spenders, busy))];
            await busy.Task.WaitAsync(TimeSpan.FromSeconds(30));
            await Task.Delay(random.Next(20, 150));
        }
        finally
        {
            process.Kill();
            await process.WaitForExitAsync();
        }

        await Task.WhenAll(spending);
        return Inspect(spenders);
    }

    async Task Spend(Uri address, List<Spender> spenders, TaskCompletionSource busy)
    {
        var client = new Nakama.Client(address, "", new HttpRequestAdapter(new HttpClient()), autoRefreshSession: false) { GlobalRetryConfiguration = new(0, 0) };
        var purchase = ServerJson.Write(new { deltas = new { gem = -1, coin = -CoinsForEachGem } });
        try
        {
            while (true)
            {
                var spender = new Spender($"spender-{Interlocked.Increment(ref accounts):0000}");
                var session = await client.AuthenticateDeviceAsync(spender.DeviceId);
                lock (spenders)
                    spenders.Add(spender);
                while ((bool)JsonNode.Parse((await client.RpcAsync(session, "secure_deduct_player_info", purchase)).Payload)!["success"]!)
                {
                    spender.Answered++;
                    busy.TrySetResult();
                }
            }
        }
        catch (Exception error) when (error is not ApiResponseException)
        {
            // The server is dead.
        }
    }

    List<string> Inspect(List<Spender> spenders)
    {
        List<string> faults = [];
        using var db = new Database(Path.Combine(folder.FullName, "server.db"));
        var server = new GameServer(new ServerSettings { SigningKey = new byte[32], Report = faults.Add }, db, () => DateTimeOffset.UtcNow, new Random(random.Next()));
        server.Do(() =>
        {
            faults.AddRange(server.Get<Ledger>().Audit());
            foreach (var spender in spenders)
            {
                var entries = server.Get<Ledger>().Of(server.Accounts.WithDevice(spender.DeviceId)?.Id ?? "");
                int Spent(string item) => -entries.Where(entry => entry.Item == item && entry.Change < 0).Sum(entry => entry.Change);
                // The last one may have been carried out without its answer getting through.
                if (entries.Count == 0 || Spent("gem") - spender.Answered is not (0 or 1) || Spent("coin") != Spent("gem") * CoinsForEachGem)
                    faults.Add($"{spender.DeviceId} was told of {spender.Answered} purchases, and has paid {Spent("gem")} gems and {Spent("coin")} coins.");
            }
        });
        return faults;
    }

    public void Dispose() => folder.Delete(recursive: true);
}

/*
 * Each call of KillOnce starts a server process on the shared data folder, lets several loops of
 * Spend make accounts and pay with them, and kills the process moments after the first answered
 * payment. Spend notes in each Spender what the server has answered. Inspect then opens the same
 * database in this process and compares those notes with the ledger and the accounts. The folder
 * stays until Dispose, so later rounds start from the data that earlier kills left behind.
 */
using System.Diagnostics;
using Nakama;

namespace Brelta.Testbed;

/// <summary>Kills the real server's process while players are claiming, buying and spending, again and again on the same data.</summary>
public sealed class KillTrial(int seed) : IDisposable
{
    /// <summary>
    /// One payment takes 1 gem and 7 coins together, so a half-booked one shows as a broken ratio:
    /// 3 gems must stand beside 21 coins.
    /// </summary>
    const int Players = 4, CoinsForEachGem = 7, Avatar = 6;
    const string Claim = "claim_daily_reward", Buy = "buy_cosmetic_item";

    sealed class Spender(string deviceId)
    {
        public string DeviceId => deviceId;

        public bool Claimed { get; set; }

        public bool Bought { get; set; }

        public int Answered { get; set; }
    }

    readonly DirectoryInfo folder = Directory.CreateTempSubdirectory("killed-server-");
    readonly Random random = new(seed);
    /// <summary>
    /// Counts on through all rounds, since the folder keeps the old accounts and a repeated device
    /// id would log in to one of them.
    /// </summary>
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
            // Set by whichever loop first gets a payment answered, so that the kill does not come
            // before there is anything to lose.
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

        // The loops end once their calls fail on the dead server, and only then can Inspect read
        // the list without its lock.
        await Task.WhenAll(spending);
        return Inspect(spenders);
    }

    async Task Spend(Uri address, List<Spender> spenders, TaskCompletionSource busy)
    {
        // Without retries, because a payment sent twice could be booked twice for one answer, and
        // Inspect allows for only one unanswered payment.
        var client = new Nakama.Client(address, "", new HttpRequestAdapter(new HttpClient()), autoRefreshSession: false) { GlobalRetryConfiguration = new(0, 0) };
        async Task<bool> Call(ISession session, string id, object payload) =>
            (bool)JsonNode.Parse((await client.RpcAsync(session, id, ServerJson.Write(payload))).Payload)!["success"]!;
        try
        {
            while (true)
            {
                var spender = new Spender($"spender-{Interlocked.Increment(ref accounts):0000}");
                var session = await client.AuthenticateDeviceAsync(spender.DeviceId);
                lock (spenders)
                    spenders.Add(spender);
                spender.Claimed = await Call(session, Claim, new { });
                spender.Bought = await Call(session, Buy, new { kind = nameof(Cosmetics.avatars), value = Avatar });
                // Pays until the server refuses, then the outer loop goes on with a fresh account.
                while (await Call(session, "secure_deduct_player_info", new { deltas = new { gem = -1, coin = -CoinsForEachGem } }))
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
        var server = new GameServer(new ServerSettings { SigningKey = new byte[32], Report = faults.Add }, db, () => DateTimeOffset.UtcNow, () => default, new Random(random.Next()));
        server.Do(() =>
        {
            faults.AddRange(server.Get<Ledger>().Audit());
            foreach (var spender in spenders)
            {
                if (server.Accounts.WithDevice(spender.DeviceId) is not { } account)
                {
                    faults.Add($"{spender.DeviceId} was logged in, and has no account.");
                    continue;
                }

                var entries = server.Get<Ledger>().Of(account.Id);
                void BothOrNeither(string call, bool answered, bool kept)
                {
                    // Payments come last, so whoever made one must have got through the claim and the purchase.
                    var booked = entries.Any(entry => entry.Reason == call);
                    // An unanswered change may be there or not, as long as ledger and account
                    // agree. Booked and kept but not answered passes while no payment was
                    // answered, and is a fault after 3 of them.
                    if (booked != kept || (answered ? !kept : spender.Answered > 0))
                        faults.Add($"{spender.DeviceId}, {call}: answered {answered}, booked {booked}, kept {kept}.");
                }

                BothOrNeither(Claim, spender.Claimed, account.Own<DailyCalendar.Streak>().day > 0);
                BothOrNeither(Buy, spender.Bought, account.Inventory.avatars.Contains(Avatar));
                // Purchases are left out because their price is no payment. With 5 answered, 6
                // gems and 42 coins pass; 4 gems mean a lost payment, and 6 gems with 35 coins a
                // half-done one.
                int Spent(string item) => -entries.Where(entry => entry.Reason != Buy && entry.Item == item && entry.Change < 0).Sum(entry => entry.Change);
                // The last one may have been carried out without its answer getting through.
                if (entries.Count == 0 || Spent("gem") - spender.Answered is not (0 or 1) || Spent("coin") != Spent("gem") * CoinsForEachGem)
                    faults.Add($"{spender.DeviceId} was told of {spender.Answered} payments, and has paid {Spent("gem")} gems and {Spent("coin")} coins.");
            }
        });
        return faults;
    }

    public void Dispose() => folder.Delete(recursive: true);
}

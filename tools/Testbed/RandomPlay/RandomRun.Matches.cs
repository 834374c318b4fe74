using Brelta.Server;

namespace Brelta.Testbed;

// The last judge. Everybody ends the game, and comes home once more the next morning. By then nobody can take up a match any more, so
// each one that was paid for has a place that was counted, or has given its fee back.
public sealed partial class RandomRun
{
    /// <summary>Longer than any match that the server plays on alone.</summary>
    const double Night = 8 * 3600;

    readonly Dictionary<string, int> playedBefore;

    void SleepOverIt()
    {
        Tell("they call it a day");
        if (World.ServerOrNull is null)
            StartServer();
        Array.ForEach(players, player => player.Sleep(Night));
        for (var morning = World.Seconds + Night; World.Seconds < morning;)
            World.SlowFrame(1);
    }

    /// <summary>Whoever has left a match on purpose has played it all the same.</summary>
    void CountMatches(Device game)
    {
        var userId = game.Get<Client.ServerHandler>().GetMyId;
        var reasons = World.Do(server => server.Get<Ledger>().Of(userId)).ConvertAll(entry => entry.Reason);
        var paid = reasons.Count(reason => reason == "match_entry");
        var paidBack = reasons.Count(reason => reason == "match_entry_back");
        var played = World.AccountOf(userId).Player.gamesPlayed - playedBefore.GetValueOrDefault(userId);
        if (paid > paidBack + played)
            Fail($"{game.Name} has paid for {paid} matches, but {played} were counted, and {paidBack} gave their fee back.");
    }
}

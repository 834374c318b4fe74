/*
 * Counts how many of 50 kills, done one after the other on a single trial with one seed, bring no
 * faults.
 */
namespace Brelta.Bench;

static class ServerKills
{
    const string Name = "server-kills-survived";

    [Figure(Name, runs: 1)]
    static double Survived()
    {
        using var trial = new KillTrial(Seeds.Take(Name, 1).Single());
        return Enumerable.Range(0, 50).Count(_ =>
        {
            var faults = Task.Run(trial.KillOnce).Result;
            faults.ForEach(Console.Error.WriteLine);
            return faults.Count == 0;
        });
    }
}

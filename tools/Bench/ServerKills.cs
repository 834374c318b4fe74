namespace Brelta.Bench;

static class ServerKills
{
    [Figure("server-kills-survived", runs: 1)]
    static double Survived()
    {
        using var trial = new KillTrial(seed: 1);
        return Enumerable.Range(0, 50).Count(_ =>
        {
            var faults = Task.Run(trial.KillOnce).Result;
            faults.ForEach(Console.Error.WriteLine);
            return faults.Count == 0;
        });
    }
}

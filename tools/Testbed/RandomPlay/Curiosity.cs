namespace Brelta.Testbed;

/// <summary>Chooses what is pressed next: rather what has seldom been pressed, and in each run with other likings.</summary>
sealed class Curiosity(Random random)
{
    sealed class Habit(double liking)
    {
        public int Presses;

        public double Weight => liking / (1 + Presses);
    }

    readonly Dictionary<string, Habit> habits = [];

    /// <summary>A long list counts no more than a single button.</summary>
    public Target? Choose(IEnumerable<Target> targets)
    {
        var kinds = targets.GroupBy(target => HabitOf(target.Kind)).ToArray();
        if (kinds.Length == 0)
            return null;
        var drawn = random.NextDouble() * kinds.Sum(kind => kind.Key.Weight);
        var chosen = kinds.FirstOrDefault(kind => (drawn -= kind.Key.Weight) < 0) ?? kinds[^1];
        chosen.Key.Presses++;
        return chosen.ElementAt(random.Next(chosen.Count()));
    }

    Habit HabitOf(string kind) => habits.TryGetValue(kind, out var habit) ? habit : habits[kind] = new Habit(Math.Pow(10, random.NextDouble()));
}

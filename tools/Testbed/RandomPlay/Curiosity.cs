namespace Brelta.Testbed;

/// <summary>Chooses what is pressed next: rather what has seldom been pressed, and in each run with other likings.</summary>
sealed class Curiosity(Random random)
{
    /// <summary>As much as a button that was pressed a few times.</summary>
    const double WishToLeave = 0.5;

    sealed class Habit(double liking)
    {
        public int Presses;

        public double Weight => liking / Math.Pow(1 + Presses, 1.5);
    }

    readonly Dictionary<string, Habit> habits = [];

    /// <summary>A long list counts no more than a single button.</summary>
    /// <param name="wayOut">Grows likelier the more all else here has been tried.</param>
    public Target? Choose(List<Target> targets, Target? wayOut)
    {
        var kinds = targets.GroupBy(target => HabitOf(target.Kind)).ToArray();
        var drawn = random.NextDouble() * (kinds.Sum(kind => kind.Key.Weight) + (wayOut is null ? 0 : WishToLeave));
        if (kinds.FirstOrDefault(kind => (drawn -= kind.Key.Weight) < 0) is not { } chosen)
            return wayOut;
        chosen.Key.Presses++;
        return chosen.ElementAt(random.Next(chosen.Count()));
    }

    Habit HabitOf(string kind) => habits.TryGetValue(kind, out var habit) ? habit : habits[kind] = new Habit(Math.Pow(300, Math.Pow(random.NextDouble(), 2)));
}

using System.Reflection;

namespace Brelta.Bench;

/// <summary>
/// Marks a method that measures one figure once: <c>[Figure("popup-ms")] static double Popup() => ...</c>
/// The median of several runs is printed. Put it into a file of its own beside the others.
/// </summary>
[AttributeUsage(AttributeTargets.Method)]
sealed class FigureAttribute(string name, int runs = 7) : Attribute
{
    public string Name { get; } = name;

    public int Runs { get; } = runs;
}

sealed record Figure(string Name, int Runs, Func<double> Measure)
{
    public static IReadOnlyList<Figure> All { get; } =
    [
        .. from type in typeof(Figure).Assembly.GetTypes()
           from method in type.GetMethods(BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic)
           let mark = method.GetCustomAttribute<FigureAttribute>()
           where mark is not null
           orderby mark.Name
           select new Figure(mark.Name, mark.Runs, method.CreateDelegate<Func<double>>()),
    ];

    public double Median()
    {
        var results = Enumerable.Range(0, Runs).Select(_ => Measure()).Order().ToArray();
        return results[results.Length / 2];
    }
}

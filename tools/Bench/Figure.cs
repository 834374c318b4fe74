using System.Diagnostics;
using System.Globalization;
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

    /// <summary>Starts the bench anew for one figure, with these variables set.</summary>
    public static double InOwnProcess(string name, params (string Name, string Value)[] variables)
    {
        var start = new ProcessStartInfo(Path.Combine(AppContext.BaseDirectory, typeof(Figure).Assembly.GetName().Name!), name) { RedirectStandardOutput = true };
        foreach (var variable in variables)
            start.Environment[variable.Name] = variable.Value;
        using var bench = Process.Start(start)!;
        return double.Parse(bench.StandardOutput.ReadToEnd().Split(' ')[^1], CultureInfo.InvariantCulture);
    }

    public double Median()
    {
        var results = Enumerable.Range(0, Runs).Select(_ => Measure()).Order().ToArray();
        return results[results.Length / 2];
    }
}

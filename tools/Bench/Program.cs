using System.Globalization;
using Brelta.Bench;

// Prints the figures the game is judged by: dotnet run -c Release --project tools/Bench [-- NAME...]
var clean = true;
foreach (var name in args.Where(name => Figure.All.All(figure => figure.Name != name)))
{
    Console.Error.WriteLine($"There is no figure \"{name}\". There are: {string.Join(", ", Figure.All.Select(figure => figure.Name))}");
    clean = false;
}

foreach (var figure in Figure.All.Where(figure => args.Length == 0 || args.Contains(figure.Name)))
{
    try
    {
        Console.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{figure.Name} {figure.Median():0.##}"));
    }
    catch (Exception error)
    {
        Console.Error.WriteLine($"{figure.Name}: {error.Message}");
        clean = false;
    }
}

return clean ? 0 : 1;

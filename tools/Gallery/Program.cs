using Brelta.Gallery;

// Draws the screens of the game to files: dotnet run --project tools/Gallery -- OUT [NAME...]
if (args.Length == 0)
{
    Console.Error.WriteLine("Where to? dotnet run --project tools/Gallery -- OUT [NAME...]");
    Console.Error.WriteLine("Pages: " + string.Join(", ", Page.All.Select(page => page.Name)));
    return 2;
}

var names = args[1..];
var pages = Page.All.Where(page => names.Length == 0 || names.Contains(page.Name)).ToArray();
foreach (var unknown in names.Except(pages.Select(page => page.Name)))
    Console.Error.WriteLine($"There is no page \"{unknown}\".");

var clean = names.All(name => pages.Any(page => page.Name == name));
Parallel.ForEach(pages, page =>
{
    foreach (var region in new[] { "fa", "en" })
    {
        var file = Path.Combine(args[0], $"{page.Name}.{region}.png");
        var complaints = page.Draw(region, file);
        lock (args)
        {
            Console.WriteLine(file);
            foreach (var line in complaints)
                Console.Error.WriteLine($"  {line.Text}");
            clean &= complaints.Count == 0;
        }
    }
});
return clean ? 0 : 1;

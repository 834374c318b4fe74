using Brelta.Gallery;

// Draws the screens of the game to files: dotnet run --project tools/Gallery -- OUT [NAME...]
// A name is that of a page, such as "settings", or of a whole class of pages, such as "DialogPages".
// With --wide the window is that of a laptop. With --against OLD, the folder of an earlier run, it names the pictures that a change has altered.
if (args.Length == 0)
{
    Console.Error.WriteLine("Where to? dotnet run --project tools/Gallery -- OUT [NAME...]");
    Console.Error.WriteLine("Pages: " + string.Join(", ", Page.All.Select(page => page.Name)));
    return 2;
}

var isWide = args.Contains("--wide");
var against = Array.IndexOf(args, "--against");
var old = against < 0 ? null : args.ElementAtOrDefault(against + 1) ?? "";
if (old is not null && (!Directory.Exists(old) || Path.GetFullPath(old + "/") == Path.GetFullPath(args[0] + "/")))
{
    Console.Error.WriteLine($"There is no earlier run in \"{old}\", or this one would replace it.");
    return 2;
}

var names = args[1..].Where(name => name is not ("--wide" or "--against") && name != old).ToArray();
var pages = Page.All.Where(page => names.Length == 0 || names.Any(page.IsMeantBy)).ToArray();
foreach (var unknown in names.Where(name => !pages.Any(page => page.IsMeantBy(name))))
    Console.Error.WriteLine($"There is no page \"{unknown}\".");

var altered = new SortedSet<string>();
var clean = names.All(name => pages.Any(page => page.IsMeantBy(name)));
Parallel.ForEach(pages, page =>
{
    foreach (var region in new[] { "fa", "en" })
    {
        var file = Path.Combine(args[0], $"{page.Name}{(isWide ? ".wide" : "")}.{region}.png");
        var complaints = Draw(page, region, file);
        lock (args)
        {
            Console.WriteLine(file);
            foreach (var line in complaints)
                Console.Error.WriteLine($"  {line.Text}");
            clean &= complaints.Count == 0;
            if (old is not null && !IsAsBefore(file))
                altered.Add(file);
        }
    }
});
if (old is not null)
    Console.WriteLine(altered.Count == 0 ? "No picture has changed." : $"Changed: {string.Join(", ", altered)}");
return clean ? 0 : 1;

// Two runs of the same code draw the same bytes.
bool IsAsBefore(string file)
{
    var before = Path.Combine(old, Path.GetFileName(file));
    return File.Exists(file) && File.Exists(before) && File.ReadAllBytes(file).SequenceEqual(File.ReadAllBytes(before));
}

// A page that breaks must not keep the others from being drawn.
IReadOnlyList<LogLine> Draw(Page page, string region, string file)
{
    try
    {
        return page.Draw(region, file, isWide ? (1366, 700) : (546, 972));
    }
    catch (Exception error)
    {
        return [new LogLine(LogLevel.Error, error.ToString())];
    }
}

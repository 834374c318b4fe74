using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Brelta.Client.Tests;

/// <summary>What the client and the content files ask for by name, for tests that see whether it is there.</summary>
static class SourceCode
{
    public static string Repository { get; } = FindRepository();

    static readonly Lazy<string[]> files = new(() => [.. FilesIn("*.cs", "src", "Client"), .. FilesIn("*.json", "content", "boards"), Content("guides.json"), Content("tutorial.json")]);

    static string Content(string file) => File.ReadAllText(Path.Combine(Repository, "content", file));

    static IEnumerable<string> FilesIn(string pattern, params string[] folder) =>
        Directory.EnumerateFiles(Path.Combine([Repository, .. folder]), pattern, SearchOption.AllDirectories).Select(File.ReadAllText);

    /// <summary>The first group of every match, each once.</summary>
    public static IReadOnlyCollection<string> Find(string pattern) =>
        [.. files.Value.SelectMany(text => Regex.Matches(text, pattern)).Select(match => match.Groups[1].Value).Distinct()];

    static string FindRepository([CallerFilePath] string here = "")
    {
        var folder = Path.GetDirectoryName(here)!;
        while (!File.Exists(Path.Combine(folder, "Brelta.slnx")))
            folder = Path.GetDirectoryName(folder)!;
        return folder;
    }
}

/*
 * Guards the repository's texts against drifting from its contents. One test collects the source
 * paths named in the documents and checks that each exists; the other walks the dependencies of
 * the client and the server and checks that each outside package is in the licence list.
 */
using System.Text.Json.Nodes;
using System.Text.RegularExpressions;

namespace Brelta.Client.Tests;

public sealed partial class DocumentTests
{
    [Fact]
    public void DocumentsNameOnlyWhatExists()
    {
        var named = from document in Directory.GetFiles(Path.Combine(SourceCode.Repository, "docs"), "*.md").Append("README.md")
                    from Match match in SourcePath().Matches(File.ReadAllText(Path.Combine(SourceCode.Repository, document)))
                    select match.Value;
        // Assert.All passes on an empty sequence, so a pattern that matched nothing would
        // otherwise go unnoticed.
        Assert.NotEmpty(named);
        Assert.All(named, path => Assert.True(Path.Exists(Path.Combine(SourceCode.Repository, path)), $"{path} is gone"));
    }

    [Fact]
    public void EveryPackageInTheProgramHasItsLicenceBesideIt()
    {
        var dependencies = JsonNode.Parse(File.ReadAllText(Path.Combine(AppContext.BaseDirectory, "Brelta.Client.Tests.deps.json")))!;
        // Package keys have the form name/version; only the name is kept, since dependencies are
        // looked up by name.
        var packages = dependencies["targets"]![(string)dependencies["runtimeTarget"]!["name"]!]!.AsObject()
            .ToDictionary(package => package.Key.Split('/')[0], package => package.Value!["dependencies"]?.AsObject().Select(needed => needed.Key) ?? []);
        HashSet<string> shipped = [];
        void Ship(string name)
        {
            // Stops at packages already visited, which also ends the recursion on shared or
            // circular dependencies.
            if (!shipped.Add(name))
                return;
            foreach (var needed in packages[name])
                Ship(needed);
        }
        Ship("Brelta.Client");
        Ship("Brelta.Server");
        Assert.Contains("SkiaSharp", shipped);
        Assert.Empty(shipped.Where(name => !name.StartsWith("Brelta.", StringComparison.Ordinal)).Except(File.ReadLines(Content.PathOf("licenses/libraries.txt"))));
    }

    /// <summary>
    /// The last character must be a word character, so "docs/a.md." at the end of a sentence yields
    /// "docs/a.md".
    /// </summary>
    [GeneratedRegex(@"\b(src|tests|tools|content|docs)/[\w/.-]*\w")]
    private static partial Regex SourcePath();
}

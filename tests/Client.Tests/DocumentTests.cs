using System.Runtime.CompilerServices;
using System.Text.RegularExpressions;

namespace Brelta.Client.Tests;

public sealed partial class DocumentTests
{
    [Fact]
    public void TheMapNamesOnlyWhatExists()
    {
        var repository = Path.GetFullPath(Path.Combine(Path.GetDirectoryName(Here())!, "..", ".."));
        var named = from document in new[] { "README.md", "docs/map.md" }
                    from Match match in SourcePath().Matches(File.ReadAllText(Path.Combine(repository, document)))
                    select match.Value;
        Assert.NotEmpty(named);
        Assert.All(named, path => Assert.True(Path.Exists(Path.Combine(repository, path)), $"{path} is gone"));
    }

    static string Here([CallerFilePath] string path = "") => path;

    [GeneratedRegex(@"\b(src|tests|tools|content|docs)/[\w/.]*\w")]
    private static partial Regex SourcePath();
}

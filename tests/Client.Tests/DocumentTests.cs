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
        Assert.NotEmpty(named);
        Assert.All(named, path => Assert.True(Path.Exists(Path.Combine(SourceCode.Repository, path)), $"{path} is gone"));
    }

    [GeneratedRegex(@"\b(src|tests|tools|content|docs)/[\w/.-]*\w")]
    private static partial Regex SourcePath();
}

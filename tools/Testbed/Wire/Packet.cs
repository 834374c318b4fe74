using System.Text;
using System.Text.RegularExpressions;

namespace Brelta.Testbed;

/// <summary>A frame, a request or an answer, at the moment it arrived.</summary>
/// <param name="Head">"GET /v2/account" or an answer's status; null for a frame.</param>
public sealed partial record Packet(double Seconds, string Line, bool ToServer, string? Head, byte[] Body)
{
    public string Text => Encoding.UTF8.GetString(Body);

    /// <summary>Whether it is a remote call of this id, a message of this kind, or a request whose path ends so.</summary>
    public bool Is(string name) => ToServer && (Head is null
        ? Text.Contains($"\"{name}\":{{") || Text.Contains($"\"id\":\"{name}\"")
        : Head.Split('?')[0].EndsWith(name, StringComparison.Ordinal));

    /// <summary>Whether it may have changed something, and didn't only ask.</summary>
    public bool IsChange => ToServer && (Head is null ? !Question().IsMatch(Text) : !Head.StartsWith("GET", StringComparison.Ordinal) && !Is("refresh"));

    /// <summary>Without tokens, which alone differ from run to run.</summary>
    public override string ToString() => $"{Seconds:0.000} {Line} {(ToServer ? '>' : '<')} {Token().Replace($"{Head} {Text}".Trim(), "TOKEN")}";

    [GeneratedRegex(@"eyJ[\w-]+\.[\w-]+\.[\w-]+")]
    private static partial Regex Token();

    [GeneratedRegex(@"""id"":""(\w+_)?(get|fetch|list|check|is)_?\w+""|""(status|channel)_(un)?(follow|join|leave|update)"":")]
    private static partial Regex Question();
}

using System.Text;
using System.Text.RegularExpressions;

namespace Brelta.Testbed;

/// <summary>A frame, a request or an answer, at the moment it arrived.</summary>
/// <param name="Head">"GET /v2/account" or an answer's status; none for a frame.</param>
public sealed partial record Packet(double Seconds, string Line, bool ToServer, string? Head, byte[] Body)
{
    public string Text => Encoding.UTF8.GetString(Body);

    /// <summary>Whether it is a remote call of this id, a message of this kind, or a request whose path ends so.</summary>
    public bool Is(string name) => ToServer && (Head is null
        ? Text.Contains($"\"{name}\":{{") || Text.Contains($"\"id\":\"{name}\"")
        : Head.Split('?')[0].EndsWith(name, StringComparison.Ordinal));

    /// <summary>Without tokens, which alone differ from run to run.</summary>
    public override string ToString() => $"{Seconds:0.000} {Line} {(ToServer ? '>' : '<')} {Token().Replace($"{Head} {Text}".Trim(), "TOKEN")}";

    [GeneratedRegex(@"eyJ[\w-]+\.[\w-]+\.[\w-]+")]
    private static partial Regex Token();
}

using System.Collections.Specialized;
using System.Web;

namespace Brelta.Server;

/// <summary>An HTTP request, as both doors hand it in.</summary>
public sealed record WebCall(string Method, Uri Address, string? Authorization, byte[] Body)
{
    /// <summary>It comes from another machine than the server's, or from a web page.</summary>
    public bool IsFromAfar { get; init; }

    public string Path => Address.AbsolutePath;

    /// <summary>Scheme, host and port under which the caller reaches this server.</summary>
    public string Origin => Address.GetLeftPart(UriPartial.Authority);

    public NameValueCollection Query => field ??= HttpUtility.ParseQueryString(Address.Query);
}

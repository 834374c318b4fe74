using System.Net;

namespace Brelta.Client;

/// <summary>The player's proxy serves the web. It may not reach a server of this machine, and is not to see the logins there.</summary>
sealed class NoProxyForThisMachine(IWebProxy proxy) : IWebProxy
{
    /// <summary>Takes this machine off the proxy for the whole process, because the package's socket takes no proxy of its own.</summary>
    public static void Install()
    {
        if (HttpClient.DefaultProxy is not NoProxyForThisMachine)
            HttpClient.DefaultProxy = new NoProxyForThisMachine(HttpClient.DefaultProxy);
    }

    public ICredentials? Credentials { get => proxy.Credentials; set => proxy.Credentials = value; }

    public Uri? GetProxy(Uri destination) => destination.IsLoopback ? null : proxy.GetProxy(destination);

    public bool IsBypassed(Uri host) => host.IsLoopback || proxy.IsBypassed(host);
}

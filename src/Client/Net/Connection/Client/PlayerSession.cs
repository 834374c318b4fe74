using Nakama;

namespace Brelta.Client;

/// <summary>
/// Who is logged in. The package would renew a token five minutes before its end, which is before each request: it lives one.
/// Here its age counts, so that a clock that is behind the server's, or ahead of it, changes nothing.
/// </summary>
sealed class PlayerSession : ISession
{
    readonly Host host = Host.Current;
    ISession tokens;
    DateTimeOffset since;

    public PlayerSession(ISession login) => (tokens, since) = (login, host.Clock.Now);

    public string AuthToken => tokens.AuthToken;

    public string RefreshToken => tokens.RefreshToken;

    public string UserId => tokens.UserId;

    public string Username => tokens.Username;

    public bool Created => tokens.Created;

    public long CreateTime => tokens.CreateTime;

    public long ExpireTime => tokens.ExpireTime;

    public long RefreshExpireTime => tokens.RefreshExpireTime;

    public IDictionary<string, string> Vars => tokens.Vars;

    public bool IsExpired => HasOutlived(tokens.ExpireTime);

    public bool IsRefreshExpired => HasOutlived(tokens.RefreshExpireTime);

    public void Take(ISession renewed) => (tokens, since) = (renewed, host.Clock.Now);

    public bool HasExpired(DateTime offset) => IsExpired;

    public bool HasRefreshExpired(DateTime offset) => IsRefreshExpired;

    /// <summary>A request may be under way for as long as it may wait for its answer.</summary>
    bool HasOutlived(long end) => (host.Clock.Now - since).Duration().TotalSeconds > end - tokens.CreateTime - GuardedSocket.RequestSeconds;
}

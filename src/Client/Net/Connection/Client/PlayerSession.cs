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
    long seconds, refreshSeconds;

    public PlayerSession(ISession login)
    {
        (tokens, since) = (login, host.Clock.Now);
        (seconds, refreshSeconds) = LifetimesOf(login);
    }

    public string AuthToken => tokens.AuthToken;

    public string RefreshToken => tokens.RefreshToken;

    public string UserId => tokens.UserId;

    public string Username => tokens.Username;

    public bool Created => tokens.Created;

    public long CreateTime => tokens.CreateTime;

    public long ExpireTime => tokens.ExpireTime;

    public long RefreshExpireTime => tokens.RefreshExpireTime;

    public IDictionary<string, string> Vars => tokens.Vars;

    public bool IsExpired => HasOutlived(seconds);

    public bool IsRefreshExpired => HasOutlived(refreshSeconds);

    /// <summary>
    /// Renewed tokens say when the player logged in, not when they were made. So they seem to live longer each time, and the
    /// login's own lifetime goes on counting.
    /// </summary>
    public void Take(ISession renewed)
    {
        (tokens, since) = (renewed, host.Clock.Now);
        var (token, refreshToken) = LifetimesOf(renewed);
        seconds = Math.Min(seconds, token);
        refreshSeconds = Math.Min(refreshSeconds, refreshToken);
    }

    public bool HasExpired(DateTime offset) => IsExpired;

    public bool HasRefreshExpired(DateTime offset) => IsRefreshExpired;

    /// <summary>A request may be under way for as long as it may wait for its answer.</summary>
    bool HasOutlived(long lifetime) => (host.Clock.Now - since).Duration().TotalSeconds > lifetime - GuardedSocket.RequestSeconds;

    static (long Token, long RefreshToken) LifetimesOf(ISession session) =>
        (session.ExpireTime - session.CreateTime, session.RefreshExpireTime - session.CreateTime);
}

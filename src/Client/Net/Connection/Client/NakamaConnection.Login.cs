using Nakama;

namespace Brelta.Client;

// Who the player is to the server: the phone's account, else the e-mail's, else the device's.
public partial class NakamaConnection
{
    public const int SupportedAdminIndex = 1;

    const double RefreshRetrySeconds = 30;

    Timer? sessionRefresh;
    double sessionRefreshSeconds;
    int activeAdminIndex;

    public string Scheme { get; private set; } = "http";

    public string Host { get; private set; } = "";

    public int Port { get; private set; } = 7350;

    public string ServerKey { get; private set; } = "";

    public IClient? Client { get; private set; }

    public ISession? Session { get; private set; }

    /// <summary>Whoever is logged in; empty for nobody.</summary>
    public string GetUserId => Session?.UserId ?? "";

    /// <summary>Whoever is logged in, or was when the game last ran; empty for nobody.</summary>
    public string LatestUserId
    {
        get
        {
            try
            {
                return Session?.UserId ?? Nakama.Session.Restore(Secrets.Current.Get(SessionPrefName))?.UserId ?? "";
            }
            catch (FileHeldException)
            {
                return "";
            }
        }
    }

    public string GetUsername => Session?.Username ?? "";

    static string EMAIL_PASS => StackwellRuntime.Config?.PhoneAccountPassword ?? "";

    static string AdminDeviceId => StackwellRuntime.Config?.AdminDeviceId ?? "";

    /// <summary>This edition knows the account that the admins share.</summary>
    public static bool HasAdminAccount => AdminDeviceId != "";

    public bool IsAuthenticatedAsAdmin(int adminIndex) => activeAdminIndex > 0 && adminIndex == activeAdminIndex;

    async Task ConnectMethod(int mine)
    {
        ApplyServerEnvironmentFromBuildConfig();
        Client = NewClient();
        if (HasSwitchedAccount && Session is not null)
        {
            await KeepSession(Client);
            StopUnlessCurrent(mine);
            return;
        }

        activeAdminIndex = 0;
        Preferences.Current.Delete("IAMADMIN");
        Preferences.Current.Delete("ADMININDEX");
        var session = await LogIn(Client, mine);
        if (session.UserId != GetUserId && Session is not null && ConnectionService.IsInGameDisconnectWatchContext)
        {
            // What led into the player's account leads there no more.
            NoteAccountSwitch();
            throw PlayerIsGone();
        }

        Begin(session);
    }

    async Task<ISession> LogIn(IClient client, int mine)
    {
        var session = await LogInByPhone(client);
        StopUnlessCurrent(mine);
        if (session is null && HasEmail)
            session = await UnlessRefused(client.AuthenticateCustomAsync(GetEmail(), create: false), nameof(NakamaConnection), "e-mail login failed");
        StopUnlessCurrent(mine);
        session ??= await client.AuthenticateDeviceAsync(await DeviceId.ForLogin(), create: true);
        StopUnlessCurrent(mine);
        return session;
    }

    /// <summary>
    /// A match goes on whose player has moved the device to another account meanwhile. Nobody goes on in it as somebody else,
    /// and the login of the other account waits until they are home.
    /// </summary>
    async Task KeepSession(IClient client)
    {
        try
        {
            await client.SessionRefreshAsync(Session);
        }
        catch (ApiResponseException error) when (IsRefusal(error))
        {
            throw PlayerIsGone(error);
        }
    }

    InvalidOperationException PlayerIsGone(Exception? cause = null)
    {
        IsPlayerGone = true;
        return new InvalidOperationException("The player of the match can't be logged in any more.", cause);
    }

    void ApplyServerEnvironmentFromBuildConfig()
    {
        var line = ServerLine.Current;
        var address = line.Address ?? throw new InvalidOperationException("No game server is set.");
        Scheme = address.Scheme;
        Host = address.Host;
        Port = address.Port;
        ServerKey = line.Key;
    }

    Nakama.Client NewClient()
    {
        var http = new GuardedHttp(ServerLine.Current.MakeHttp(), OnSilence, LogInAnew);
        var client = new Nakama.Client(Scheme, Host, Port, ServerKey, http) { Timeout = GuardedSocket.RequestSeconds };
        client.ReceivedSessionUpdated += renewed =>
        {
            if (Session is PlayerSession session && session.UserId == renewed.UserId)
                session.Take(renewed);
        };
        return client;
    }

    /// <summary>The socket is closed if nothing gets through any more.</summary>
    public void AskForSignOfLife() => socketWire?.AskForSignOfLife();

    void OnSilence(bool mayHaveChanged)
    {
        AskForSignOfLife();
        if (mayHaveChanged)
            NoteUnansweredChange();
    }

    async Task<ISession?> LogInByPhone(IClient client)
    {
        if (!HasPhone)
            return null;
        if (GetPhoneLoginPassword() is { Length: > 0 } password)
        {
            var session = await UnlessRefused(
                client.AuthenticateEmailAsync(GetPhoneEmail(), password, create: false), "PhoneAuth", "login with stored password failed");
            // The log goes with crash reports: it names nobody's phone.
            if (session is not null)
                Log.Info("PhoneAuth", $"logged in as {session.UserId}");
            return session;
        }

        return IsPhoneAuthRotated || EMAIL_PASS == ""
            ? null
            : await UnlessRefused(client.AuthenticateEmailAsync(GetPhoneEmail(), EMAIL_PASS, create: false), "PhoneAuth", "phone login failed");
    }

    /// <summary>Only a clear no leads on to the next identity: after a mere fault the player would find themselves in another account.</summary>
    static async Task<ISession?> UnlessRefused(Task<ISession> login, string logTag, string failure)
    {
        try
        {
            return await login;
        }
        catch (ApiResponseException error) when (IsRefusal(error))
        {
            Log.Warning(logTag, $"{failure}: {error.Message}");
            return null;
        }
    }

    static bool IsRefusal(ApiResponseException error) => error.StatusCode is >= 400 and < 500 and not (408 or 429);

    void Begin(ISession session)
    {
        Session = new PlayerSession(session);
        currentAccount = null;
        sessionRefreshSeconds = Math.Max(RefreshRetrySeconds, (session.RefreshExpireTime - session.CreateTime) / 2.0);
        Secrets.Current.Set(SessionPrefName, session.AuthToken);
    }

    /// <summary>
    /// The client renews a session only before a request over HTTP. In a long match there is none, and afterwards it would
    /// be too late for it.
    /// </summary>
    void KeepSessionFresh(double? after = null)
    {
        sessionRefresh?.Cancel();
        sessionRefresh = Engine.Host.Current.After(
            after ?? sessionRefreshSeconds, () => Engine.Host.Run(() => RefreshSession(2 * after ?? RefreshRetrySeconds)), ClockKind.Real);
    }

    /// <param name="retrySeconds">The pause after a failure. It doubles each time.</param>
    async Task RefreshSession(double retrySeconds)
    {
        var socket = Socket;
        double? next = null;
        try
        {
            // The session takes the new tokens over, as after every renewal.
            await Client!.SessionRefreshAsync(Session);
        }
        catch (Exception error)
        {
            Log.Warning(nameof(NakamaConnection), $"Session refresh failed: {Describe(error)}");
            next = retrySeconds;
        }

        if (Socket == socket && IsConnected)
            KeepSessionFresh(next);
    }

    /// <summary>
    /// After an hour's sleep the socket may live on, while the session can't be renewed any more. A new login of the same player
    /// gives it the tokens that the renewal would have brought.
    /// </summary>
    async Task<string?> LogInAnew()
    {
        var mine = attempt;
        var session = HasSwitchedAccount ? null : await LogIn(NewClient(), mine);
        if (session?.UserId == GetUserId)
            return Wire.Write(new { token = session.AuthToken, refresh_token = session.RefreshToken });
        NoteAccountSwitch();
        Gate?.GoOnAsAnotherPlayer();
        return null;
    }

    /// <summary>Moves the login to the account that the admins share, with a new socket to which nobody listens yet.</summary>
    public async Task AuthenticateAsAdminAsync(int adminIndex)
    {
        if (adminIndex != SupportedAdminIndex)
            throw new ArgumentOutOfRangeException(nameof(adminIndex), adminIndex, "adminIndex must be 1");
        var mine = attempt;
        var session = await (Client ??= NewClient()).AuthenticateDeviceAsync(AdminDeviceId, create: true);
        StopUnlessCurrent(mine);
        Begin(session);
        activeAdminIndex = adminIndex;
        await OpenSocket(mine, "AdminAuth", "UpdateStatusAsync after admin switch");
    }
}

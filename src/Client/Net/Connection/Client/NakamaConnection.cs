using Nakama;

namespace Brelta.Client;

/// <summary>
/// The one way to the game server: the login, its session and the socket. It does what it is asked; when to connect and what
/// the player sees meanwhile is up to <see cref="ConnectionService"/>.
/// </summary>
public partial class NakamaConnection
{
    /// <summary>For leaving: nobody waits longer than this for the server to take note.</summary>
    public const int BackgroundNetworkTimeoutMs = 2000;

    /// <summary>The socket has a limit of its own on the system's clock. That of <see cref="GuardedSocket"/> must come first.</summary>
    const int SocketBackstopSeconds = 3 * GuardedSocket.RequestSeconds;

    GuardedSocket? socketWire;

    /// <summary>Counts the connects. One that finds another number here has been given up, and changes nothing.</summary>
    int attempt;

    /// <summary>Seconds for the socket to open.</summary>
    public int Timeout { get; } = 10;

    /// <summary>Its events are raised on the game's thread. A request ends within 10 s; one that is too large fails unsent.</summary>
    public ISocket? Socket { get; private set; }

    public bool IsConnected => Socket is { IsConnected: true };

    /// <summary>Why the last connect could not even log in, in the player's words. Null when that was not the trouble.</summary>
    public string? StartProblem { get; private set; }

    /// <summary>The last connect found no way back into the account of whoever plays the running match. Nobody goes on in it as somebody else.</summary>
    public bool IsPlayerGone { get; private set; }

    /// <summary>A socket is gone for good, and with it whatever was joined through it.</summary>
    public event Action? SocketDropped;

    /// <summary>Logs in and opens the socket. It ends in one of the two callbacks, or in none when it was given up meanwhile.</summary>
    public async Task Connect(Action? onConnect, Action? onClose)
    {
        var mine = ++attempt;
        StartProblem = null;
        IsPlayerGone = false;
        if (!ServerLine.Current.MayBeReachable)
        {
            onClose?.Invoke();
            return;
        }

        try
        {
            ReadAccountKeys();
            await ServerLine.Current.BeforeConnecting();
            StopUnlessCurrent(mine);
            await ConnectMethod(mine);
            await OpenSocket(mine, "Presence", "init UpdateStatusAsync failed");
            UpdateLastOnlineBestEffort();
            onConnect?.Invoke();
        }
        catch (Exception error)
        {
            if (mine != attempt)
                return;
            StartProblem = error switch
            {
                ServerStartException => error.Message,
                FileHeldException => LocalizationManager.Get("account.files_held"),
                _ => null,
            };
            Log.Warning(nameof(NakamaConnection), $"Connect failed: {Describe(error)}");
            onClose?.Invoke();
        }
    }

    /// <summary>Gives up a connect that is under way: it will change nothing and call nobody.</summary>
    public void AbandonConnect() => attempt++;

    void StopUnlessCurrent(int mine)
    {
        if (mine != attempt)
            throw new OperationCanceledException("The connect was given up.");
    }

    async Task OpenSocket(int mine, string logTag, string statusFailure)
    {
        DropSocket();
        var wire = new GuardedSocket(ServerLine.Current.MakeSocket());
        wire.AnswerLost += NoteLostAnswer;
        var socket = new Socket(Scheme == Uri.UriSchemeHttps ? "wss" : "ws", Host, Port, wire, SocketBackstopSeconds);
        try
        {
            var opening = socket.ConnectAsync(Session, appearOnline: true, Timeout, "en");
            if (!await opening.EndsWithin(Timeout))
                throw new TimeoutException($"The socket did not open within {Timeout} s.");
            await opening;
            await AnnounceOnline(socket, logTag, statusFailure);
            StopUnlessCurrent(mine);
            if (!socket.IsConnected)
                throw new IOException("The socket did not stay open.");
        }
        catch (Exception)
        {
            wire.Abandon().IgnoreFailure();
            throw;
        }

        Socket = socket;
        socketWire = wire;
        KeepSessionFresh();
    }

    static async Task AnnounceOnline(Socket socket, string logTag, string failure)
    {
        try
        {
            await socket.UpdateStatusAsync("online");
        }
        catch (Exception error)
        {
            Log.Warning(logTag, $"{failure}: {error.Message}");
        }
    }

    /// <summary>Forgets the socket and closes it in the background. None of its handlers is called again, not even for the close.</summary>
    public void DropSocket() => Drop().IgnoreFailure();

    Task Drop()
    {
        if (socketWire is not { } wire)
            return Task.CompletedTask;
        Socket = null;
        socketWire = null;
        sessionRefresh?.Cancel();
        var closing = wire.Abandon();
        SocketDropped?.Invoke();
        return closing;
    }

    /// <summary>Drops the socket at once; the task ends when it is closed, or that took too long.</summary>
    public Task CloseSocketBestEffort() => BestEffort(nameof(CloseSocketBestEffort), Drop);

    /// <summary>Closes the socket and keeps it, so that its handlers hear of the close.</summary>
    [Spare]
    public Task CloseAsync() => Socket?.CloseAsync() ?? Task.CompletedTask;

    [Spare]
    public void Close() => Engine.Host.Run(() => BestEffort(nameof(Close), CloseAsync));

    static async Task BestEffort(string operation, Func<Task> request, string what = "")
    {
        try
        {
            var answer = request();
            Engine.Host.Current.FinishBeforeEnd(answer);
            if (await answer.EndsWithin(BackgroundNetworkTimeoutMs / 1000.0))
                await answer;
            else
                Log.Warning(nameof(NakamaConnection), $"{operation}{what} timed out.");
        }
        catch (Exception error)
        {
            Log.Warning(nameof(NakamaConnection), $"{operation} failed: {error.Message}");
        }
    }

    ISocket ConnectedSocket => Socket ?? throw new FrameNotSentException("The socket is not connected.");

    static string Describe(Exception error) => $"{error.GetType().Name}: {error.Message}";
}

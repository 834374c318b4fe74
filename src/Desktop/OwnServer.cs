using Brelta.Server;

namespace Brelta.Desktop;

/// <summary>Leads a game for which no server is set to the stand-in on this machine.</summary>
sealed class OwnServer(Host host, int port)
{
    readonly TaskCompletionSource firstFrameShown = new();
    LocalServer? server;

    public void Offer(ServerLine line)
    {
        if (line.Address is not null)
            return;
        line.Address = new Uri($"http://127.0.0.1:{port}");
        line.Key = "";
        QuitQuestion.Stand(host, () => server is { MayHaveMatches: true });
        host.Own<GoogleAccountHandler>().Way = new UncheckedSignIn();
        line.BeforeConnecting = async () =>
        {
            await firstFrameShown.Task;
            line.Address = await Reach();
        };
        // What a timer sets for "at once" runs in the frame after its own.
        host.After(0, () => host.After(0, firstFrameShown.SetResult, ClockKind.Real), ClockKind.Real);
    }

    void ShowText(TextMessage message) => host.Post(() => TextMessageCard.Show(message.Phone, message.Code));

    async Task<Uri> Reach()
    {
        server ??= host.Own(new LocalServer(LocalServer.UsualFolder, port, fault => Log.Error("Server", fault), ShowText));
        try
        {
            return await server.Reach();
        }
        catch (Exception error) when (error is PortTakenException or StorageException)
        {
            Log.Error("Server", error.Message);
            throw error is PortTakenException ? ServerStartException.PortTaken(port, error) : ServerStartException.DataUnusable(error);
        }
    }
}

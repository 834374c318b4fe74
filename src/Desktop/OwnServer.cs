using Brelta.Server;

namespace Brelta.Desktop;

/// <summary>Leads a game for which no server is set to the stand-in on this machine.</summary>
static class OwnServer
{
    public static void Offer(Host host, int port)
    {
        var line = ServerLine.Current;
        if (line.Address is not null)
            return;
        // The first frame needs every core, and none of the server's code.
        var reach = new Lazy<Func<Task<Uri>>>(() => Prepare(host, port));
        var firstFrameShown = new TaskCompletionSource();
        host.After(0, () => host.After(0, firstFrameShown.SetResult, ClockKind.Real), ClockKind.Real);
        (line.Address, line.Key) = (new Uri($"http://127.0.0.1:{port}"), "");
        line.BeforeConnecting = async () =>
        {
            await firstFrameShown.Task;
            line.Address = await reach.Value();
        };
    }

    static Func<Task<Uri>> Prepare(Host host, int port)
    {
        var server = host.Own(new LocalServer(LocalServer.UsualFolder, port, fault => Log.Error("Server", fault)));
        return async () =>
        {
            try
            {
                return await server.Reach();
            }
            catch (Exception error) when (error is PortTakenException or StorageException)
            {
                Log.Error("Server", error.Message);
                throw error is PortTakenException ? ServerStartException.PortTaken(port, error) : ServerStartException.DataUnusable(error);
            }
        };
    }
}

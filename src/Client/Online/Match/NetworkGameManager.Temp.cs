/*
 * Holds the id that OpenFakeOnlineGame returned, null without one.
 */
namespace Brelta.Client;
public sealed partial class NetworkGameManager
{
    public string? activeFakeOnlineGameId;
}

using Nakama;

namespace Brelta.Client;

// AWAITS connection: calls that the store makes and that are on their way. A real member takes the place of its stand-in here.
static class AwaitedCalls
{
    static Task<ServerResult<T>> Failed<T>() => Task.FromResult(new ServerResult<T>(false, default));

    extension(ServerHandler handler)
    {
        public Task<ServerResult<IApiUser>> GetUser(string userId) => Failed<IApiUser>();

        public Task<ServerResult<IApiUser>> GetUserByUsername(string username) => Failed<IApiUser>();
    }

    extension(Loader loader)
    {
        public void ResetChannels() { }
    }

    extension(NetworkGameManager driver)
    {
        public bool HasMatch => false;

        public Task<SpendOperationMatchResult> SendSpendOperationAsync(string operation, int throwingItemId, int quantity, int timeoutMs, int rerollIndex) =>
            Task.FromResult(new SpendOperationMatchResult { operation = operation, error = "MATCH_NOT_CONNECTED" });
    }

    extension(SpendOperationMatchResult result)
    {
        public int spent_gem { get => 0; set { } }

        public int spent_coin { get => 0; set { } }

        public int throwingItemId { get => 0; set { } }

        public int reroll_index { get => -1; set { } }
    }
}

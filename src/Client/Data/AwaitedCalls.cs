namespace Brelta.Client;

// AWAITS connection: calls that the store makes and that are on their way. A real member takes the place of its stand-in here.
static class AwaitedCalls
{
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

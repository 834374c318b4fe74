namespace Brelta.Client;

/// <summary>Whether the server decides the match. All questions have one answer; a caller asks the one that it depends on.</summary>
public static class AuthoritativeMatchFlow
{
    public static bool IsOnlineAuthoritative(GameState? gameState) => gameState is { gameMode.IsOnline: true };

    public static bool ServerOrchestratesTurns(GameState? gameState) => IsOnlineAuthoritative(gameState);

    [Spare]
    public static bool UsesServerDiceAndMove(GameState? gameState) => IsOnlineAuthoritative(gameState);

    [Spare]
    public static bool WaitsForServerDiceRng(GameState? gameState) => IsOnlineAuthoritative(gameState);

    [Spare]
    public static bool UsesPredictiveMoveAfterDice(GameState? gameState) => IsOnlineAuthoritative(gameState);

    [Spare]
    public static bool UsesPredictiveLandingEconomy(GameState? gameState) => IsOnlineAuthoritative(gameState);

    public static bool UsesServerGameplayActions(GameState? gameState) => IsOnlineAuthoritative(gameState);

    /// <summary>The server has started the match: no device drives it.</summary>
    public static void ApplyOrchestrationFromInit(GameState? gameState)
    {
        if (gameState is not null && IsOnlineAuthoritative(gameState))
        {
            gameState.isAdmin = false;
            gameState.serverTurnOrchestration = true;
        }
    }

    /// <summary>From a text such as "4,9", or the JSON of a list.</summary>
    public static int[] ParseAuctionTileIds(string? auctionTileIds) =>
        [.. (auctionTileIds ?? "").Split([',', ';', ' ', '[', ']', '"']).Select(piece => FlatMessage.ToInt(piece) ?? -1).Where(id => id >= 0).Distinct()];
}

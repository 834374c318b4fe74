namespace Brelta.Client;

/// <summary>
/// The real money in a match that looks like an online one: its fee, and the claim of the player's place. It outlives the table,
/// since whoever gives up at once is at home before the server has answered for the fee.
/// </summary>
sealed class PaidMatch
{
    Task payment = Task.CompletedTask;
    Task<GameOverResult?>? claim;

    /// <summary>The id under which the server knows the match. Without one, it was not paid for and brings nothing.</summary>
    public string? Id { get; set; }

    /// <summary>The line was gone when the match began, so the server has surely not been asked.</summary>
    public bool IsFeeDue { get; private set; }

    /// <summary>An answer that is lost is not asked for again. The server gives the fee back later.</summary>
    /// <param name="server">Null while the line is gone.</param>
    public Task Pay(ServerHandler? server)
    {
        IsFeeDue = server is null;
        return payment = server is null ? Task.CompletedTask : Begin();

        async Task Begin() => Id = await server.StartFakeOnlineGameAsync();
    }

    /// <summary>Claims the place; null when the server gave nothing. Whoever asks later gets the same answer, or has it asked again.</summary>
    /// <param name="place">Lacks only the match.</param>
    public Task<GameOverResult?> Claim(OwedPlace place, Func<string?, GameOverResult?> read) =>
        claim is null or { IsCompletedSuccessfully: true, Result: null } ? claim = ClaimOncePaid(place, read) : claim;

    async Task<GameOverResult?> ClaimOncePaid(OwedPlace place, Func<string?, GameOverResult?> read)
    {
        await payment;
        if (Id is not { Length: > 0 } id)
            return null;
        place.gameId = id;
        await place.Keep();
        return read(await place.Claim());
    }
}

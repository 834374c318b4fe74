namespace Brelta.Client;

public sealed partial class AllData
{
    // AWAITS friends: the people of a match are remembered, to be suggested as friends.
    public Task RecordRecentPlayedWithPlayersAsync(IReadOnlyList<GamePlayerInfo> seats) => Task.CompletedTask;
}

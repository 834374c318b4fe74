namespace Brelta.Client;

/// <summary>One seat as the server states it.</summary>
/// <param name="playerIndex">Its place on this device.</param>
public sealed record ParsedPlayerData(int playerIndex, int globalSeatIndex, SeatSnapshot Seat)
{
    public bool isAutoMode => Seat.IsInAutoMode == true;

    /// <summary>The seat entries of a state. Damaged ones and those of strangers are left out.</summary>
    public static List<ParsedPlayerData> TryParsePlayerEntriesFromState(IReadOnlyDictionary<string, string> state, IReadOnlyList<GamePlayerInfo> roster)
    {
        List<ParsedPlayerData> entries = [];
        foreach (var (key, value) in state)
        {
            if (MatchPlayerIdentity.ResolvePlayerFromSnapshotKey(key, roster) is { config: { playerIndex: >= 0 } config } && SeatSnapshot.TryRead(value, out var seat))
                entries.Add(Of(config, seat));
        }

        return entries;
    }

    public static ParsedPlayerData Of(GamePlayerInfo config, SeatSnapshot seat) =>
        new(config.playerIndex, config.globalSeatIndex >= 0 ? config.globalSeatIndex : config.playerIndex, seat);
}

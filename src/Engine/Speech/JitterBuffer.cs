namespace Brelta.Engine;

/// <summary>Holds one talker's packets back for about 60 ms, so that those that come late or out of order still get their turn.</summary>
sealed class JitterBuffer
{
    const int Reserve = 3;

    /// <summary>With more than this waiting, the listener would lag behind for good.</summary>
    const int MaxWaitingPackets = 8;

    /// <summary>After so many turns with nothing at all, the talker has stopped.</summary>
    const int MaxEmptyTurns = 3;

    readonly Dictionary<ushort, byte[]> waiting = [];
    ushort next;
    bool isPlaying;
    int emptyTurns, heldTurns;

    public bool IsIdle => !isPlaying && waiting.Count == 0;

    public void Put(ushort number, byte[] packet)
    {
        if (IsIdle)
            next = number;
        var ahead = (short)(number - next);
        if (ahead < 0 && (isPlaying || ahead < -Reserve))
            return;
        if (ahead < 0)
            next = number;
        waiting[number] = packet;
        if (ahead < MaxWaitingPackets)
            return;
        next = (ushort)(number - Reserve + 1);
        foreach (var old in waiting.Keys.Where(old => (ushort)(old - next) >= Reserve).ToArray())
            waiting.Remove(old);
    }

    /// <summary>One turn of 20 ms. False while there is nothing to play; true without a packet when that one was lost.</summary>
    public bool TryTake(out byte[]? packet)
    {
        packet = null;
        // A single word may never fill the reserve.
        if (IsIdle || (!isPlaying && waiting.Count < Reserve && ++heldTurns <= Reserve))
            return false;
        isPlaying = true;
        heldTurns = 0;
        emptyTurns = waiting.Count == 0 ? emptyTurns + 1 : 0;
        if (emptyTurns > MaxEmptyTurns)
            Clear();
        else
            waiting.Remove(next++, out packet);
        return isPlaying;
    }

    public void Clear()
    {
        waiting.Clear();
        isPlaying = false;
        emptyTurns = 0;
        heldTurns = 0;
    }
}

namespace Brelta.Client;

// What the home screen does only once while the program runs.
public sealed partial class AllData
{
    bool hasSeenBanned;

    public bool HasSeenBanned() => hasSeenBanned;

    public void SetSeenBanned(bool seen) => hasSeenBanned = seen;
}

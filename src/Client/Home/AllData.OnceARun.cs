namespace Brelta.Client;

// Whether the player has read why they are banned.
public sealed partial class AllData
{
    /// <summary>The end of the ban whose notice has come, in Unix seconds. Any later one is another.</summary>
    long seenBanUntil;

    public bool HasSeenBanned() => seenBanUntil > UnixNow;

    public void SetSeenBanned(bool seen) => seenBanUntil = seen ? GetBanDisplayState().Until : 0;
}

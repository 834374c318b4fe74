namespace Brelta.Client;

/// <summary>A match against bots, or of several people on one device.</summary>
public sealed class OfflineSavedState : SavedMatch
{
    public int PlayerCount;
}

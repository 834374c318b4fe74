namespace Brelta.Client;

// What the home screen does only once while the program runs.
public sealed partial class AllData
{
    public bool hasSeenBanned;
}

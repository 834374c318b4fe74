namespace Brelta.Client;

/// <summary>Stand-ins for members of other areas. A real member of the same name wins by itself.</summary>
static class AwaitedByRewards
{
    // AWAITS home: the top bars, and the badges.

    public static void RefreshPuzzleBadge(this HomePanel home) { }
}

namespace Brelta.Client;

/// <summary>Stand-ins for members of other areas. A real member of the same name wins by itself.</summary>
static class AwaitedBySideGames
{
    // AWAITS home: the badges.
    public static void RefreshChallengesBadge(this HomePanel home) { }

    public static void RefreshBuildingBadge(this HomePanel home) { }
}

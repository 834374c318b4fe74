namespace Brelta.Rules;

/// <summary>The limits and prices of clans, which the forms show and the server enforces.</summary>
public static class ClanRules
{
    public const int FromLevel = 4, FoundingCoins = 1000, FirstMemberLimit = 30, MaxNameLength = 20, MaxDescriptionLength = 120, Avatars = 10;

    /// <summary>The steps by which a clan gets room for more members, in their order.</summary>
    public static readonly IReadOnlyList<(int MemberLimit, int Gems)> Upgrades = [(40, 50), (50, 100), (60, 200)];
}

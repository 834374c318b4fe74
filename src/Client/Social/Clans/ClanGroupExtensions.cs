namespace Brelta.Client;

public static class ClanGroupExtensions
{
    public static bool IsFull(this ClanGroup clan) => clan.EdgeCount >= clan.MaxCount;

    /// <summary>0 for what is no number.</summary>
    public static int AvatarNumber(this ClanGroup clan) => int.TryParse(clan.AvatarUrl, out var number) ? number : 0;

    /// <summary>A number that this version doesn't know shows the first.</summary>
    public static async Task<GroupAvatarConfig> Avatar(this ClanGroup clan)
    {
        var data = ServiceLocator.Get<AllData>();
        return await data.GetGroupAvatar(clan.AvatarNumber()) ?? (await data.GetGroupAvatars())[0];
    }
}

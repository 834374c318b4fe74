namespace Brelta.Server;

/// <summary>A place to talk: that of a group, or that of two players.</summary>
public sealed record ChatChannel
{
    ChatChannel(string? groupId, string? userOne, string? userTwo)
    {
        GroupId = groupId;
        UserOne = userOne;
        UserTwo = userTwo;
    }

    public string? GroupId { get; }

    /// <summary>The smaller of the two ids.</summary>
    public string? UserOne { get; }

    public string? UserTwo { get; }

    public bool IsDirect => GroupId is null;

    public string Id => IsDirect ? $"4.{UserOne}.{UserTwo}." : $"3.{GroupId}..";

    public static ChatChannel OfGroup(string groupId) => new(groupId, null, null);

    public static ChatChannel Between(string one, string other) => string.CompareOrdinal(one, other) < 0 ? new(null, one, other) : new(null, other, one);

    /// <exception cref="ApiError">It is no channel's id.</exception>
    public static ChatChannel Parse(string id) => id.Split('.') switch
    {
        ["3", var group, "", ""] when ServerJson.IsUuid(group) => OfGroup(group),
        ["4", var one, var other, ""] when ServerJson.IsUuid(one) && ServerJson.IsUuid(other) => Between(one, other),
        _ => throw ApiError.Invalid("Invalid channel identifier"),
    };

    /// <summary>Null for somebody who is neither of the two.</summary>
    public string? PartnerOf(string userId) =>
        userId == UserOne ? UserTwo
        : userId == UserTwo ? UserOne
        : null;

    /// <summary>A built-in form, with the keys that say whose channel this is.</summary>
    internal JsonObject Mark(object form)
    {
        var marked = ServerJson.Tree(form);
        if (IsDirect)
        {
            marked["user_id_one"] = UserOne;
            marked["user_id_two"] = UserTwo;
        }
        else
            marked["group_id"] = GroupId;
        return marked;
    }
}

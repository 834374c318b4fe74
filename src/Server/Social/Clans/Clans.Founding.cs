namespace Brelta.Server;

// Founding, changing and ending a clan. A built-in call has the rights and the price of the game's own.
public sealed partial class Clans
{
    const int MaxCityLength = 18;
    const string NameInUse = "Group name is in use.";

    /// <summary>Founds a clan, without any check or price.</summary>
    public Clan Found(Account founder, Clan clan)
    {
        clan.id = NewId();
        clan.creatorId = founder.Id;
        clan.createdAt = UnixNow;
        Save(clan);
        Seat(clan, founder, ClanRole.Leader);
        return clan;
    }

    [Call("create_group_with_spend")]
    object Create(Request request) => Refusing(() => new { success = true, groupId = Buy(request, "avatarUrl", "langTag").id });

    [Route("POST /v2/group")]
    object CreateBuiltIn(Request request) => Form(Buy(request, "avatar_url", "lang_tag"), request.UserId);

    Clan Buy(Request request, string avatarKey, string cityKey)
    {
        CheckMayJoin(request.Account);
        var clan = new Clan();
        Describe(clan, request, avatarKey, cityKey, ApiError.InUse(NameInUse));
        request.Account.Book("create_group_with_spend", Goods.Coins(ClanRules.FoundingCoins));
        return Found(request.Account, clan);
    }

    [Route("PUT /v2/group/{id}")]
    void Edit(Request request)
    {
        var clan = RunBy(request, request.Part("id"), ClanRole.CoLeader, ApiError.NotFound("Group not found or you're not allowed to update."));
        Describe(clan, request, "avatar_url", "lang_tag", ApiError.Invalid(NameInUse));
        Save(clan);
        MembersOf(clan.id).ForEach(member => ShowInRecord(Accounts[member.UserId], clan, member.Role));
    }

    /// <summary>Changes what the request names of the clan, and leaves the rest.</summary>
    void Describe(Clan clan, Request request, string avatarKey, string cityKey, ApiError nameTaken)
    {
        clan.name = request.TextOrNull("name")?.Trim() ?? clan.name;
        clan.description = request.TextOrNull("description") ?? clan.description;
        clan.city = request.TextOrNull(cityKey).OrNull() ?? clan.city;
        clan.open = request.FlagOrNull("open") ?? clan.open;
        if (!int.TryParse(request.TextOrNull(avatarKey).OrNull() ?? clan.avatar, out var avatar) || avatar is < 0 or >= ClanRules.Avatars)
            throw ApiError.Invalid("INVALID_AVATAR");
        clan.avatar = $"{avatar}";
        if (!TextRules.AllowsName(clan.name, ClanRules.MaxNameLength))
            throw ApiError.Invalid("INVALID_NAME");
        if (clan.description.Length > ClanRules.MaxDescriptionLength || clan.city.Length > MaxCityLength)
            throw ApiError.Invalid("TEXT_TOO_LONG");
        if (Db.Any($"SELECT 1 FROM clans WHERE name_key = {KeyOf(clan.name)} AND id <> {clan.id}"))
            throw nameTaken;
    }

    /// <summary>Only the next step is sold, so a request that is sent twice is paid once.</summary>
    [Call("upgrade_group_max_count_with_spend"), Call("upgrade_group_max_count")]
    object Enlarge(Request request) => Refusing(() =>
    {
        var clan = RunBy(request, request.Text("groupId"), ClanRole.CoLeader);
        var (limit, gems) = ClanRules.Upgrades.FirstOrDefault(step => step.MemberLimit > clan.maxCount);
        if (limit == 0 || limit != request.Int("maxCount"))
            throw new Refusal("INVALID_UPGRADE");
        request.Account.Book("upgrade_group_max_count_with_spend", Goods.Gems(gems));
        clan.maxCount = limit;
        Save(clan);
    });

    [Route("DELETE /v2/group/{id}")]
    void Delete(Request request)
    {
        var clan = RunBy(request, request.Part("id"), ClanRole.Leader, ApiError.Invalid("Group not found or you're not allowed to delete."));
        foreach (var member in MembersOf(clan.id))
        {
            Unseat(clan, Accounts[member.UserId], ChannelMessage.Left);
            // Nobody hears that a clan has ended, but what was given on their requests is in their purses now.
            Notices.Send(member.UserId, PaidUnasked, "Clan deleted", store: false);
        }

        End(clan);
    }

    void End(Clan clan)
    {
        ApplicantsOf(clan.id).ForEach(DropRequest);
        Db.Run($"DELETE FROM clans WHERE id = {clan.id}");
        Channels.Erase(clan.Channel());
        Raise(new ClanDeleted(clan));
    }

    /// <summary>Turns the error of a built-in call into a refusal, with which its twin among the game's calls answers.</summary>
    static object Refusing(Func<object> answer)
    {
        try
        {
            return answer();
        }
        catch (ApiError error)
        {
            throw new Refusal(error.Message);
        }
    }

    static object Refusing(Action act) => Refusing(() =>
    {
        act();
        return new { success = true };
    });
}

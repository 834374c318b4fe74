namespace Brelta.Client;

// What the player does about friendships: asking, accepting and parting. Every answer carries the text to show.
public sealed partial class FriendService
{
    const string RequestKind = "friendInvite";
    const string LimitReached = "friend.ve_reached_friend_limit", NotSent = "friend.request_not_sent", Sent = "common.request_was_sent";

    /// <summary>The codes to which a request is under way.</summary>
    readonly HashSet<string> codesSent = [];

    bool IsFull => KnownFriends.Count >= ServiceLocator.Get<StaticData>().friendLimit;

    /// <summary>Throws when the friends can't be fetched.</summary>
    public async Task<(bool Success, string Message)> RequestFriend(PlayerInfo target, string userId)
    {
        await GetFriendsList();
        if (IsPlayerBlocked(userId))
            return (false, LocalizationManager.Get("friend.cannot_request_blocked"));
        if (IsFull)
            return (false, LocalizationManager.Get(LimitReached));

        // Bots pass for people, so asking one must look the same.
        if (userId.Contains("bot", StringComparison.Ordinal))
        {
            AddToRequestsSent(target);
            return (true, LocalizationManager.Get("friend.request_was_sent_successfully"));
        }

        var result = await Loading(() => serverHandler.RequestFriend(userId));
        if (!result.Success)
            return (false, await allData.FindBan() ?? FriendRefusals.ResolveFriendRequestFailureMessage(result.Data ?? result.Error));
        lastWords.Remove(userId);
        AnalyticsManager.Instance?.LogSendRequest(RequestKind);
        // Whoever is missing from a whole listing has declined at once.
        if ((!await LearnWhatCameOfIt() || askers is null) && PersonOf(userId) is null)
            AddToRequestsSent(target);
        return (true, LocalizationManager.Get(Sent));
    }

    /// <summary>
    /// To ask somebody who has asked already is to accept, and the server tells only the other. So only the listing knows what came of it,
    /// and whether a request in the inbox is settled.
    /// </summary>
    async Task<bool> LearnWhatCameOfIt()
    {
        var isKnown = await TryRefetch();
        Host.Run(allData.RecheckInbox);
        return isKnown;
    }

    void AddToRequestsSent(PlayerInfo asked)
    {
        Graph.friendsRequestsSent.Add(asked);
        NotifyFriendsChanged();
    }

    public Task<FriendShipRequestResult> RequestFriendShip(string code) => RequestFriendShipInternal(code, unblockTargetUserId: null);

    public Task<FriendShipRequestResult> UnblockAndRequestFriendShip(string code, string? targetUserId) => RequestFriendShipInternal(code, targetUserId);

    async Task<FriendShipRequestResult> RequestFriendShipInternal(string code, string? unblockTargetUserId)
    {
        try
        {
            await GetFriendsList();
        }
        catch (InvalidOperationException)
        {
            return FailFriendShip(NotSent);
        }
        if (ObjectionTo(code) is { } objection)
            return FailFriendShip(objection);
        if (!string.IsNullOrEmpty(unblockTargetUserId) && !await UnblockPlayer(unblockTargetUserId))
            return FailFriendShip(NotSent);

        var result = await Loading(() => serverHandler.SendFriendRequestByCode(code));
        if (result.Success)
        {
            codesSent.Add(code);
            AnalyticsManager.Instance?.LogSendRequest(RequestKind);
            // Only the listing tells whose code it was, and a decline counts only from somebody who is known to be asked.
            await LearnWhatCameOfIt();
            return new(true, LocalizationManager.Get(Sent));
        }

        // A server may also refuse a code by failing the call. Only when the line is down may the code well be right.
        var reply = FriendRefusals.ParseFriendByCodeRpc(result.Data);
        var error = reply?.error ?? result.Error ?? result.Data;
        if (FriendRefusals.KeyOf(error) is null && await allData.FindBan() is { } ban)
            return new(false, ban);
        var refusal = FailFriendShip(FriendRefusals.KeyOf(error) ?? (serverHandler.IsConnected ? "user_id.invalid" : NotSent));
        return FriendRefusals.IsSelfBlockedTargetError(error) ? refusal with { NeedsUnblockConfirm = true, TargetUserId = reply?.target_user_id } : refusal;
    }

    /// <summary>The key of what speaks against a request, as far as this device knows. How loosely the codes of others match is the server's to say.</summary>
    string? ObjectionTo(string code)
    {
        return IsFull ? LimitReached
            : IsCodeOf(allData.thisPlayer, code) ? "friend.cannot_request_yourself"
            : Graph.friendsList.Exists(HasCode) ? "friend.this_user_already_friend"
            : Graph.friendsRequests.Exists(HasCode) ? "friend.this_user_has_already_sent"
            : Graph.friendsRequestsSent.Exists(HasCode) || codesSent.Contains(code) ? "friend.ve_already_sent_this_user"
            : null;

        bool HasCode(PlayerInfo person) => person.invite_code == code;
    }

    static bool IsCodeOf(PlayerInfo? person, string typed) =>
        person?.invite_code is { Length: > 0 } code && code.Trim().Equals(typed.Trim(), StringComparison.OrdinalIgnoreCase);

    static FriendShipRequestResult FailFriendShip(string key) => new(false, LocalizationManager.Get(key));

    void FreeCodeOf(PlayerInfo? person) => codesSent.RemoveWhere(typed => IsCodeOf(person, typed));

    /// <summary>The message is empty unless the list is full. Throws when the friends can't be fetched beforehand.</summary>
    /// <param name="onSettled">Called when no request of theirs is left, which is also so when it was withdrawn.</param>
    public async Task<(bool Success, string Message)> AcceptFriend(string userId, Action? onSettled = null)
    {
        await Loading(GetFriendsList);
        if (IsFull)
            return (false, LocalizationManager.Get(LimitReached));
        // The server keeps the notice of a request that was withdrawn, and would take the acceptance for a request of the player's own.
        if (await TryRefetch() && askers?.Contains(userId) == false)
        {
            onSettled?.Invoke();
            return (false, "");
        }

        if (!(await Loading(() => serverHandler.AcceptFriend(userId))).Success)
            return (false, "");

        // It may have been withdrawn at this very moment. Only a whole listing tells, since a friend may also lie beyond its end.
        if (await TryRefetch() && FriendOf(userId) is null && (askers is not null || PersonOf(userId) is not null))
            return (false, "");
        if (FriendOf(userId) is { } friend)
        {
            DropRequestsWith(userId);
            await Follow(friend);
        }
        else
        {
            await AddToFriendsList(userId);
        }
        AnalyticsManager.Instance?.LogAcceptRequest(RequestKind);
        onSettled?.Invoke();
        return (true, "");
    }

    async Task<bool> TryRefetch()
    {
        try
        {
            await FetchFriends();
            return true;
        }
        catch (InvalidOperationException error)
        {
            Log.Warning(nameof(FriendService), $"AcceptFriend FetchFriends failed: {error.Message}");
            return false;
        }
    }

    /// <summary>Throws when the friends can't be fetched.</summary>
    public async Task<bool> RemoveFriend(string userId, bool alsoBlock = false)
    {
        await GetFriendsList();
        if (FriendOf(userId) is null)
        {
            Log.Warning(nameof(FriendService), $"FriendService.RemoveFriend: friend with id '{userId}' not found in friendsList.");
            return alsoBlock && await BlockPlayer(userId);
        }
        if (!directChannels.TryGetValue(userId, out var channelId))
            Log.Warning(nameof(FriendService), $"FriendService.RemoveFriend: no direct channel found for userId '{userId}'. Proceeding without channel id.");
        if (!(await Loading(() => serverHandler.RemoveFriend(MyId, userId, channelId))).Success)
            return false;
        RemoveFromFriendsList(userId);
        return !alsoBlock || await BlockPlayer(userId);
    }
}

/*
 * Shows the friend button that matches the friendship and carries out its action: request, accept,
 * remove or unblock. RefreshFriendButtonsAsync asks for the status and ApplyFriendStatusButtons
 * turns it into at most one active button; FollowFriendship does the same from the known status
 * when the friend list changes. Removing and unblocking first ask in a confirmation popup.
 * Depending on the outcome, the profile then closes, asks for its status again or has the friend
 * panel reopened.
 */
namespace Brelta.Client;

// The one button that fits how the two players stand to each other.
// Plain awaits: what the server has done must reach the lists, also when the profile has been closed meanwhile.
public partial class OthersProfilePopup
{
    const float FriendGrow = 3;

    public readonly Button friendRequest = FriendButton("profile.add_friend", Tone.Green, "handshake");
    public readonly Button friendRequestedMe = FriendButton("profile.accept_request", Tone.Green, "wave-hand");
    public readonly Button waitingForFriendApproval = FriendButton("profile.request_pending", Tone.White, "hourglass");
    public readonly Button removeFriend = FriendButton("profile.remove_friend", Tone.Red, "broken-heart");
    public readonly Button unblockPlayer = FriendButton("profile.unblock", Tone.Blue, "unlock");
    public readonly TextPrefab error_text = new(fontSize: Look.Small) { Color = Look.DarkRed, Weight = Weight.Bold, Align = TextAlign.Center, Wrap = true, Active = false };

    /// <summary>Stands in for the fitting button while that is being asked for, or the one beside it would take its place.</summary>
    readonly Node friendPlace = new() { Grow = FriendGrow, Active = false };

    Button[] FriendParts => [friendRequest, friendRequestedMe, waitingForFriendApproval, removeFriend, unblockPlayer];
    /// <summary>
    /// Null while the status is being asked for, and also where the profile shows no friend button;
    /// FollowFriendship relies on both.
    /// </summary>
    Button? ShownFriendPart => Array.Find(FriendParts, part => part.Active);
    /// <summary>
    /// Empty, not null, when the player or their id is missing; the status is then looked up by
    /// username.
    /// </summary>
    protected string UserId => player?.UserId ?? "";

    static Button FriendButton(string key, Tone tone, string picture) => new(key, tone, picture) { Grow = FriendGrow, Active = false };

    void SetButtonsAction()
    {
        waitingForFriendApproval.Interactable = false;
        // Whether the player is blocked is checked at the press, because it can change while the
        // button shows. A blocked player must be unblocked before a request goes out.
        friendRequest.PressedAsync = () => allData.IsPlayerBlocked(UserId) ? OpenUnblockAndRequestConfirmAsync() : Request();
        removeFriend.PressedAsync = () => allData.IsPlayerBlocked(UserId) ? OpenUnblockConfirmAsync() : OpenRemoveConfirmAsync();
        unblockPlayer.PressedAsync = OpenUnblockConfirmAsync;
        friendRequestedMe.PressedAsync = Accept;
    }

    async Task RefreshFriendButtonsAsync()
    {
        // masksId is also set where the friend buttons are not to show, so they stay off here.
        if (masksId || IsDestroyed)
            return;
        DeactiveAllButtons();
        friendPlace.Active = true;
        try
        {
            ApplyFriendStatusButtons(await Await(UserId == "" ? allData.GetFriendStatusOfUserByUsername(player?.username) : allData.GetFriendStatusOfUser(UserId)));
        }
        finally
        {
            // Runs also when the lookup throws; then no friend button shows until the next
            // refresh.
            friendPlace.Active = false;
        }
    }

    /// <summary>
    /// The other player may accept, decline or part while their profile is open. As long as no button shows, the fitting one is
    /// still being asked for.
    /// </summary>
    void FollowFriendship()
    {
        if (UserId == "" || ShownFriendPart is not { } before)
            return;
        ApplyFriendStatusButtons(allData.Friends.KnownStatusOf(UserId));
        // Another button now stands where the old one was, so a press meant for the old one could
        // land on it. When the other player accepts, for example, waitingForFriendApproval gives
        // way to removeFriend. An unchanged button is left alone.
        if (ShownFriendPart is { } now && now != before)
            PressGuard.Distrust(now);
    }

    void DeactiveAllButtons() => Array.ForEach(FriendParts, part => part.Active = false);

    void ApplyFriendStatusButtons(FriendStatus status)
    {
        var fitting = status switch
        {
            FriendStatus.Friend => removeFriend,
            FriendStatus.Requested => waitingForFriendApproval,
            FriendStatus.SentMeRequest => friendRequestedMe,
            FriendStatus.None => friendRequest,
            FriendStatus.Blocked => unblockPlayer,
            _ => null,
        };
        // An unknown status makes fitting null, which equals no part, so all the buttons go off.
        Array.ForEach(FriendParts, part => part.Active = part == fitting);
    }

    /// <summary>
    /// Tells whether the request was sent. Success closes the profile; a refusal leaves it open,
    /// and the path that has just unblocked the player then has to refresh the buttons.
    /// </summary>
    async Task<bool> Request()
    {
        var (isSent, message) = await allData.RequestFriend(player!, UserId);
        if (!isSent)
        {
            TextCautionNotif.instance?.ShowError(message);
            return false;
        }
        Toast.Success("common.request_was_sent");
        ClosePopup();
        await RedrawFriendList();
        return true;
    }

    async Task Accept()
    {
        var isSettled = false;
        // The callback sets isSettled apart from isFriend: with isSettled true and isFriend false,
        // the notice is cleared and the error still shows.
        var (isFriend, message) = await allData.AcceptFriend(UserId, () => isSettled = true);
        // Also when their request was withdrawn: its notice asks for nothing any more.
        if (isSettled)
            await ClearInvitations();
        if (isFriend)
        {
            Tell("profile.now_friend");
            await RedrawFriendList();
        }
        else
        {
            ShowError(message);
        }

        await RefreshFriendButtonsAsync();
    }

    async Task ClearInvitations()
    {
        try
        {
            var inbox = await allData.GetNotifications(checkNotif: false);
            foreach (var invitation in inbox.friendInvites.Where(invitation => invitation.playerInfo.UserId == UserId))
                allData.DeleteNotification(invitation.notifId!, showLoading: false);
            // Leaves out this player's invitations by id, so the count is right whether or not the
            // deletions above have changed the list. With two invitations, one of them from this
            // player, and nothing else, it is 1 and the home mark stays on.
            var others = inbox.friendInvites.Count(invitation => invitation.playerInfo.UserId != UserId) + inbox.friendDeclines.Count + inbox.partyInviteDatas.Count
                + inbox.leaderboardRewards.Count + inbox.tournamentLeaderboardRewards.Count;
            allData.SetHomeNotif(HomeNotificationType.Notification, others > 0);
        }
        catch (InvalidOperationException error)
        {
            // Only logged, since the request is already settled and Accept must still go on to
            // show its result.
            Log.Warning(nameof(OthersProfilePopup), $"failed to clear friend invite notifications: {error.Message}");
        }
    }

    async Task OpenRemoveConfirmAsync()
    {
        var question = await OpenConfirmationPopupAsync();
        // The yes hands over the state of the block toggle, so one question serves for removing
        // alone and for removing with a block.
        question?.Initialize(LocalizationManager.Get("profile.sure_want_remove_friend"), alsoBlock => Host.Run(() => ServerChange.Do(this, () => Remove(alsoBlock))), showBlockToggle: true);
        question?.Warn("profile.remove_friend", "profile.keep_friend");
    }

    async Task Remove(bool alsoBlock)
    {
        if (await allData.RemoveFriend(UserId, alsoBlock))
        {
            Tell(alsoBlock ? "profile.player_blocked" : "profile.was_removed_from_friends_list");
            ClosePopup();
        }
        else if (alsoBlock)
        {
            Toast.Error("profile.not_blocked");
        }

        // Also when only the block has failed, or the friend had ended it before.
        if (allData.Friends.FriendOf(UserId) is null)
        {
            Coordinator?.ClosePopup<ChatFriendPopup>();
            await RedrawFriendList();
        }
        // After a success the profile has been told to close; the refresh returns at once if it is
        // already destroyed.
        await RefreshFriendButtonsAsync();
    }

    Task OpenUnblockConfirmAsync() => AskToUnblock("profile.sure_want_unblock", () =>
    {
        Tell("profile.player_unblocked");
        return RefreshFriendButtonsAsync();
    });

    Task OpenUnblockAndRequestConfirmAsync() => AskToUnblock("friend.unblock_and_send_request_confirm", async () =>
    {
        // A sent request has closed the profile. A refused one leaves it open on a player who is
        // no longer blocked, so the unblock button must go.
        if (!await Request())
            await RefreshFriendButtonsAsync();
    });

    async Task AskToUnblock(string questionKey, Func<Task> afterwards)
    {
        var question = await OpenConfirmationPopupAsync();
        // This question stays open until the server has answered, so it is closed explicitly
        // below, whatever the answer. What follows runs only if the player was really unblocked.
        question?.InitializeWithoutClose(LocalizationManager.Get(questionKey), () => Host.Run(() => ServerChange.Do(this, async () =>
        {
            var isUnblocked = await allData.UnblockPlayer(UserId);
            question.ClosePopup();
            if (isUnblocked)
                await afterwards();
        })));
    }

    void Tell(string key) => TextCautionNotif.instance?.ShowSuccess(LocalizationManager.GetFormatted(key, RichText.Name(player?.playerName ?? "")));

    static Task RedrawFriendList() => Coordinator?.ReOpenPanel<FriendPanel>() ?? Task.CompletedTask;

    void ShowError(string text)
    {
        if (IsDestroyed)
            return;
        // A fade left from an earlier error would dim and hide the new text too soon, so it is
        // stopped and the alpha is set back to 1.
        Host.Tweens.Kill(error_text);
        error_text.SetText(text);
        error_text.Active = true;
        error_text.Alpha = 1;
        error_text.FadeTo(0, 1).After(1).Then(() => error_text.Active = false);
    }
}

namespace Brelta.Client;

/// <summary>Somebody who asks to join, and the two answers.</summary>
public sealed class GroupMemberCard_Request : GroupMemberCard
{
    public readonly IconButton acceptButton = new("icon-check", Tone.Green, 92), declineButton = new("icon-close", Tone.Red, 92);

    bool isAnswering;

    public GroupMemberCard_Request()
    {
        memberStatText.Active = false;
        line.Add(new Row { Gap = 14, Children = [declineButton, acceptButton] });
        acceptButton.PressedAsync = () => Answer(Data.AcceptGroupRequest, "clan.accept_failed");
        declineButton.PressedAsync = () => Answer(Data.DeclineGroupRequest, "clan.decline_failed");
    }

    /// <summary>Plainly awaited: the marks follow also when the profile has closed.</summary>
    async Task Answer(Func<string, Task<bool>> send, string failureKey)
    {
        if (isAnswering || cardPlayerInfo?.UserId is not { } requester)
            return;
        isAnswering = true;
        if (!await send(requester))
        {
            isAnswering = false;
            Toast.Error(failureKey);
            return;
        }

        var othersWait = await Data.CheckGroupJoinRequest();
        ChatGroupPopup.OpenOne?.UpdateNewMemberNotif(othersWait);
        await Data.RefreshGroupHomeNotifAsync();
        ClientCoordinator.Instance?.ClosePopup<GroupProfilePopup>();
    }
}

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
        acceptButton.PressedAsync = () => Answer(Data.AcceptGroupRequest, "clan.accept_failed", letsIn: true);
        declineButton.PressedAsync = () => Answer(Data.DeclineGroupRequest, "clan.decline_failed", letsIn: false);
    }

    /// <summary>Plainly awaited: the marks follow also when the profile has closed.</summary>
    async Task Answer(Func<string, Task<bool>> send, string failureKey, bool letsIn)
    {
        if (isAnswering || cardPlayerInfo?.UserId is not { } requester)
            return;
        isAnswering = true;
        if (!await send(requester))
        {
            var (isWaiting, isMember) = await LookFor(requester);
            if (isWaiting || (letsIn && !isMember))
                Toast.Error(failureKey);
            if (isWaiting)
            {
                isAnswering = false;
                return;
            }
        }

        var othersWait = await Data.CheckGroupJoinRequest();
        ClientCoordinator.Shown<ChatGroupPopup>()?.UpdateNewMemberNotif(othersWait);
        await Data.RefreshGroupHomeNotifAsync();
        ClientCoordinator.Instance?.ClosePopup<GroupProfilePopup>();
    }

    /// <summary>Where somebody stands whose request could not be answered. Another leader may have been faster, and then trying again would never help.</summary>
    static async Task<(bool IsWaiting, bool IsMember)> LookFor(string requester)
    {
        var (members, requests) = Data.GetCurrentGroup is { } clan ? await Data.GetGroupMembers(clan.Id) : ([], []);
        return (members.Count == 0 || requests.Exists(IsMeant), members.Exists(IsMeant));

        bool IsMeant(PlayerInfo player) => player.UserId == requester;
    }
}

namespace Brelta.Client;

/// <summary>A clan as somebody without one sees it: to be joined, to be asked, or asked already.</summary>
public class GroupProfilePopup_NonMemberView : GroupProfilePopup
{
    public readonly Button requestButton = new(null, Tone.Green) { Width = 620 };
    public readonly Button inCheckButton = new("clan.request_pending", Tone.Grey, "hourglass") { Width = 700, Interactable = false };

    public GroupProfilePopup_NonMemberView()
    {
        // Its own pale colours would vanish in the grey of a resting button.
        inCheckButton.Icon!.Tint = Look.Ink;
        footer.Add(requestButton, inCheckButton);
    }

    protected override async Task SetCustomData(ClanGroup clan, List<PlayerInfo> members, List<PlayerInfo> requests)
    {
        await base.SetCustomData(clan, members, requests);
        if (ReadOnlyClanPreview || allData.GetCurrentGroup is not null)
        {
            footer.Active = false;
            return;
        }

        var isPending = !clan.Open && await Await(allData.IsInPendingGroups(clan));
        footer.Active = true;
        requestButton.Active = !isPending;
        inCheckButton.Active = isPending;
        requestButton.Become(clan.Open ? "clan.join_clan" : "clan.request_join", clan.Open ? Tone.Green : Tone.Blue);
        // The list's record may be older than the members that were just fetched.
        requestButton.PressedAsync = () => Join(clan, isFull: clan.IsFull() || members.Count >= clan.MaxCount);
    }

    /// <summary>A clan has answered the player's request. It may be asked again, unless the player is in a clan by now.</summary>
    public void NoteAnswerOf(string? clanId)
    {
        footer.Active &= allData.GetCurrentGroup is null;
        if (!footer.Active || clanId != ShownClan?.Id)
            return;
        (requestButton.Active, inCheckButton.Active) = (true, false);
        PressGuard.Distrust(footer);
    }

    /// <summary>Plainly awaited: the chat opens and the overlay goes also when this has closed.</summary>
    async Task Join(ClanGroup clan, bool isFull)
    {
        if (isFull)
        {
            Toast.Error("clan.group_full");
            return;
        }

        if (!await allData.RequestGroupJoin(clan.Id, keepLoading: clan.Open))
        {
            // Another clan may have let the player in meanwhile.
            if (allData.GetCurrentGroup is { } other)
                await Enter(other);
            else
                await Toast.BanOr(ServiceLocator.Get<ServerHandler>().IsConnected ? "clan.join_failed" : null);
            return;
        }

        try
        {
            if (clan.Open && await allData.GetUserGroup() is { } own && own.Id == clan.Id)
            {
                await Enter(own);
                return;
            }

            Toast.Success("clan.request_was_sent");
            AnalyticsManager.Instance?.LogSendRequest(ClanService.RequestKind);
            ClosePopup();
        }
        catch (InvalidOperationException)
        {
            // Nobody can tell yet whether the door was still open. From home, the way leads to where the player is.
            Toast.Error("common.connection_error_please_try_again");
            ClientCoordinator.Instance?.ClosePopup<GroupsListPopup>();
            ClosePopup();
        }
        finally
        {
            if (clan.Open)
                allData.CloseNormalLoading(LoadingSource.Groups);
        }
    }

    async Task Enter(ClanGroup own)
    {
        ClientCoordinator.Instance?.ClosePopup<GroupsListPopup>();
        await ChatGroupPopup.Show(own);
        ClosePopup();
    }
}

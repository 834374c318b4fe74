namespace Brelta.Client;

// Whether the player is still in the clan, which another device or its leaders may have changed.
public sealed partial class ChatGroupPopup
{
    /// <summary>The line is back: it shows what was written meanwhile. The draft stays, unless the player is no longer in this clan.</summary>
    public void Resume()
    {
        if (allData.GetCurrentGroup is { } clan && clan.Id == chatOwnerID)
        {
            chatOwnerID = "";
            LoadData(clan);
        }
        else
        {
            CloseForOutsider();
        }
    }

    /// <summary>The player is no longer in this clan. What else is open of it goes as well.</summary>
    public void CloseForOutsider()
    {
        Toast.Plain("notif.ve_been_kicked_from_clan", hold: 1);
        ClientCoordinator.Instance?.ClosePopup<EditGroupPopup>();
        ClientCoordinator.Instance?.ClosePopup<GroupProfilePopup_MemberView>();
        ClientCoordinator.Instance?.ClosePopup(this);
    }

    protected override async Task CatchUp()
    {
        var clan = await Await(allData.RereadGroup());
        if (clan?.Id == chatOwnerID)
            await RefreshDonationHubQuietAsync();
        else if (chatOwnerID != "")
            CloseForOutsider();
    }
}

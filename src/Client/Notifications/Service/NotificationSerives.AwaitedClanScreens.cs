namespace Brelta.Client;

// AWAITS clans: these hide the real screens of the same names. Delete this file once they are there.
public sealed partial class NotificationSerives
{
    abstract class GroupProfilePopup : Popup;

    abstract class GroupProfilePopup_MemberView : Popup;

    abstract class GroupsListPopup : Popup;

    abstract class ChatGroupPopup : Popup
    {
        public abstract void LoadData(ClanGroup clan);

        public abstract void UpdateNewMemberNotif(bool active);

        public abstract Task RefreshDonationHubQuietAsync();

        public abstract void ScrollToDonationMessage(string? messageId, string? requestId);
    }
}

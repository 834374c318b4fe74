namespace Brelta.Client;

/// <summary>What can be done about somebody else's message: report it, or see who wrote it.</summary>
public sealed class ChatOptionPopup : Popup
{
    readonly Button showProfile = new("chat.show_profile", Tone.Blue, "identification") { Name = "Profile" };
    readonly Button reportPlayer = new("chat.report", Tone.Red, "warning") { Name = "Report" };

    public ChatOptionPopup()
    {
        var sheet = new Sheet("chat.options", Look.Teal, "speech") { Width = 720, Children = [showProfile, reportPlayer] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
        CloseOnPressBeside();
    }

    public static async Task Show(string userId, string text)
    {
        if (ClientCoordinator.Instance is { } coordinator)
            (await coordinator.OpenPopup<ChatOptionPopup>())?.Initialize(userId, text);
    }

    public void Initialize(string userId, string text)
    {
        reportPlayer.PressedAsync = () => CloseAfter(ReportPopup.ShowForChat(userId, text));
        showProfile.PressedAsync = () => CloseAfter(ShowProfileOf(userId));
    }

    async Task CloseAfter(Task opening)
    {
        await Await(opening);
        ClosePopup();
    }

    /// <summary>Opens the writer's profile. In the clan's chat, its leader gets the view in which members are managed.</summary>
    async Task ShowProfileOf(string userId)
    {
        var data = ServiceLocator.Get<AllData>();
        var chat = ClientCoordinator.Shown<ChatPopup>();
        var member = chat?.FindGroupMember(userId);
        if ((member ?? await Await(data.GetPlayerInfo(userId))) is not { } sender)
            return;
        // Whoever has left may lead another clan by now, and the server says yes to the removal of anybody.
        var isMember = member is not null || (data.GetCurrentGroup is { } clan && sender.clan_name == clan.Name);
        await (isMember && chat?.GetViewerGroupMemberStatus() == MemberStatus.SuperAdmin
            ? OthersProfilePopup_GroupAdminView.Show(sender, MemberStatus.SuperAdmin)
            : OthersProfilePopup.Show(sender));
    }
}

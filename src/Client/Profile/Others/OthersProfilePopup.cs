/*
 * Adds a footer with the friend buttons and a report button to the base profile. Show closes a
 * profile that is already open, opens the one that suits the scene and hands it the player.
 * SetData lets the base fill the body and starts a separate lookup for the friend buttons. While
 * enabled, the popup also follows changes to the friend list.
 */
namespace Brelta.Client;

/// <summary>Who another player is, and what the viewer can do about them.</summary>
public partial class OthersProfilePopup : ProfilePopup
{
    public readonly Button ReportButton = new("profile.report", Tone.White, "siren") { Grow = 2 };

    public OthersProfilePopup() : base("profile.title")
    {
        ReportButton.PressedAsync = Report;
        SetButtonsAction();
        footer.Add(error_text, new Row { Gap = 16, Children = [.. FriendParts, friendPlace, ReportButton] });
    }

    protected override bool ShowClanDetailsNavigationButton => true;

    /// <param name="showFriendParts">False where strangers are listed: neither the friend buttons nor the player's code show.</param>
    public static async Task Show(PlayerInfo player, bool showFriendParts = true)
    {
        Coordinator?.ClosePopup<OthersProfilePopup>();
        var popup = ClientCoordinator.IsInGameScene ? await Open<GameOthersProfilePopup>() : await Open<OthersProfilePopup>();
        popup?.SetData(player, showFriendParts);
    }

    public void SetData(PlayerInfo shown, bool showFriendParts)
    {
        // Has to be set before the load starts, which reads it for the player's code and for the
        // friend buttons.
        masksId = !showFriendParts;
        SetData(shown);
    }

    public override void SetData(PlayerInfo shown)
    {
        // The base call comes first: IsViewer reads the player that it sets, and it may close the
        // popup when the line is down.
        base.SetData(shown);
        if (IsViewer)
            HideForMyData();
        else if (!IsDestroyed)
            Run(RefreshFriendButtonsAsync);
    }

    public override void SetBotData(PlayerInfo shown)
    {
        base.SetBotData(shown);
        // Without a line there is nobody to ask, and no friend to be made.
        if (ServiceLocator.Get<ServerHandler>().IsConnected)
            Run(RefreshFriendButtonsAsync);
    }

    protected virtual async Task<ReportPopup?> OpenReportPopupAsync() => await Open<ReportPopup>();

    protected virtual async Task<ConfirmationPopup?> OpenConfirmationPopupAsync() => await Open<ConfirmationPopup>();

    protected override void OnEnabled() => allData.Friends.FriendsChanged += FollowFriendship;

    /// <summary>
    /// Undoes OnEnabled; otherwise a closed profile would go on reacting to the friend list.
    /// </summary>
    protected override void OnDisabled() => allData.Friends.FriendsChanged -= FollowFriendship;

    /// <summary>
    /// The parent is the footer's row, so the friend buttons and their placeholder go along with
    /// the report button.
    /// </summary>
    void HideForMyData() => ReportButton.Parent!.Active = false;

    async Task Report() => (await OpenReportPopupAsync())?.ShowReportForPlayer(player?.UserId ?? "", player is { bot: true });
}

namespace Brelta.Client;

/// <summary>Who somebody at the table is. The turn goes on behind it and behind all that it opens.</summary>
public sealed class GameOthersProfilePopup : OthersProfilePopup
{
    protected override async Task<GroupProfilePopup_NonMemberView?> OpenClanGroupProfilePopupAsync() => await OpenInFront<GameGroupProfilePopup_NonMemberView>();

    protected override async Task<ReportPopup?> OpenReportPopupAsync() => await Open<GameReportPopup>();

    protected override async Task<ConfirmationPopup?> OpenConfirmationPopupAsync() => await Open<GameConfirmationPopup>();
}

/*
 * Wraps one report form in a popup; the form is built once and emptied by Begin for each report.
 */
namespace Brelta.Client;

/// <summary>Reports a player to the operator.</summary>
public class ReportPopup : Popup
{
    public readonly PlayerReportForm form;

    public ReportPopup()
    {
        Body = form = new PlayerReportForm("home.report_text_can_t_be", ClosePopup);
        closeButton = form.AddCloseButton();
    }

    /// <summary>
    /// Does nothing without a coordinator or when no popup comes back. It passes isBot as false, so
    /// here only the user id can still mark the target as a bot.
    /// </summary>
    public static async Task ShowForChat(string userId, string text)
    {
        if (ClientCoordinator.Instance is { } coordinator)
            (await coordinator.OpenPopup<ReportPopup>())?.ShowReportForChat(userId, text, isBot: false);
    }

    public void ShowReportForPlayer(string userId, bool isBot) => form.Begin(userId, "", isBot);

    public void ShowReportForChat(string userId, string text, bool isBot) => form.Begin(userId, text, isBot);
}

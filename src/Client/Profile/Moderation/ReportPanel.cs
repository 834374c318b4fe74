/*
 * Wraps one report form in a panel. The constructor builds the form, its close button and its
 * frame once; each Show call opens the panel and then empties the form for the new target.
 */
namespace Brelta.Client;

/// <summary>The twin of <see cref="ReportPopup"/> that stands in a scene.</summary>
[Spare]
public sealed class ReportPanel : UIPanel
{
    readonly PlayerReportForm form;

    public ReportPanel()
    {
        form = new PlayerReportForm("home.report_can_t_be_empty", Close);
        closeButton = form.AddCloseButton();
        panel = Add(new PopupFrame(form) { Active = false });
    }

    /// <summary>
    /// The empty text stands for "no message gave offence"; the form then sends null in place of
    /// chat data.
    /// </summary>
    public void ShowReportForPlayer(string userId, bool isBot) => ShowReportForChat(userId, "", isBot);

    public void ShowReportForChat(string userId, string text, bool isBot)
    {
        Open();
        form.Begin(userId, text, isBot);
    }
}

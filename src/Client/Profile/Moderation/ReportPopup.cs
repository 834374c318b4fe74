namespace Brelta.Client;

/// <summary>Reports a player to the operator.</summary>
public sealed class ReportPopup : Popup
{
    // AWAITS profile: the screen. This opens it and calls ShowReportForChat(userId, text, isBot: false).
    public static Task ShowForChat(string userId, string text) => Task.CompletedTask;
}

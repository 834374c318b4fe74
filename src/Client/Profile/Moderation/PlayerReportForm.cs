namespace Brelta.Client;

/// <summary>The sheet on which a player is reported: a reason, and words of one's own, without which "other" says nothing.</summary>
public sealed class PlayerReportForm : Sheet
{
    const int MaxReasonLength = 200;

    public readonly ReportReasonBinding[] reasonBindings =
    [
        new(PlayerReportType.InsultAndAbuse, "pouting", "report.insult"),
        new(PlayerReportType.CheatingInGame, "cards", "report.cheating"),
        new(PlayerReportType.InappropriateName, "label", "report.name"),
        new(PlayerReportType.Other, "memo", "report.other"),
    ];

    public readonly CustomInputField chatInputField = new() { textScaleFixer = new TestScaleFixer(MaxReasonLength), Multiline = true, FontSize = 34 };
    public readonly TextPrefab notFilledWithText = new("report.write_reason", Look.Small) { Color = Look.DarkRed, Active = false };
    public readonly Button ReportButton = new("report.send", Tone.Red);
    PlayerReportType chosen;
    (string UserId, string ChatText, bool IsBot) target = ("", "", false);

    /// <param name="incomplete">The key of what a form without its words says.</param>
    public PlayerReportForm(string incomplete, Action close) : base("report.title", Look.Red, "siren")
    {
        Width = 900;
        Gap = 14;
        foreach (var reason in reasonBindings)
            Add(reason).Pressed = () => Choose(reason.reportType);
        chatInputField.Changed += _ => UpdateNotFilledWithTextHint();
        ReportButton.PressedAsync = () => ReportPlayer(incomplete, close);
        var remarks = new Row { Height = 48, Children = [notFilledWithText, new Node { Grow = 1 }, chatInputField.textScaleFixer!] };
        Add(new FieldFrame(chatInputField) { Height = 200, Across = Align.Fill }, remarks, ReportButton);
    }

    bool LacksWords => chosen == PlayerReportType.Other && string.IsNullOrWhiteSpace(chatInputField.Text);

    public static bool IsBotReportTarget(string? userId, bool isBot) => isBot || ProfilePopup.IsBotUserId(userId);

    /// <summary>Empties the form for a new report.</summary>
    /// <param name="chatText">The message that gave offence, if any.</param>
    public void Begin(string userId, string chatText, bool isBot)
    {
        target = (userId, chatText, IsBotReportTarget(userId, isBot));
        chatInputField.SetValue("");
        chatInputField.SetPlaceholder(LocalizationManager.Get("report.placeholder"));
        Choose(reasonBindings[0].reportType);
        chatInputField.Focus();
    }

    void Choose(PlayerReportType type)
    {
        chosen = type;
        foreach (var reason in reasonBindings)
            reason.IsOn = reason.reportType == type;
        UpdateNotFilledWithTextHint();
    }

    void UpdateNotFilledWithTextHint() => notFilledWithText.Active = LacksWords;

    // A plain await: the player learns what came of it, also after closing the form.
    async Task ReportPlayer(string incomplete, Action close)
    {
        if (LacksWords)
        {
            Toast.Error(incomplete);
            return;
        }
        // The server knows no bots, and the player is not to know them either.
        var result = target.IsBot ? null : await ServiceLocator.Get<ServerHandler>().ReportPlayer(
            target.UserId, PlayerReportTypeKeys.ToServerKey(chosen), chatInputField.Text, target.ChatText == "" ? null : new { chatMessage = target.ChatText });
        if (result is { Succeeded: false })
        {
            Toast.Refused(await ServiceLocator.Get<AllData>().FindBan() ?? result.UserVisibleError, "home.report_wasn_t_submitted");
            return;
        }
        Toast.Success("home.report_submitted_successfully");
        close();
    }
}

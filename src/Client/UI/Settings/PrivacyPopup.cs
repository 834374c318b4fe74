namespace Brelta.Client;

/// <summary>The rules of the game and of its players' data. New players meet it at the end of their first start.</summary>
public sealed class PrivacyPopup() : RulesPopup("settings.rules", "scroll")
{
    internal const string AcceptedKey = "PrivacyAccepted";

    Action? onComplete;
    bool showsRules;

    /// <summary>Whether the player of this device has seen the rules and closed them.</summary>
    public static bool IsAccepted => Preferences.Current.GetInt(AcceptedKey) != 0;

    /// <summary>It waits for whoever reads it.</summary>
    internal override bool OutlivesBreak(bool isSamePlayer) => true;

    [Spare]
    public void Initialize(string text) => content.SetText(text);

    /// <summary>Called when the player has closed it.</summary>
    [Spare]
    public void SetOnComplete(Action? callback) => onComplete = callback;

    public override void OnOpen()
    {
        base.OnOpen();
        ArriveWith(ShowRules);
    }

    async Task ShowRules()
    {
        content.SetLocalizedText("home.loading");
        var rules = "";
        try
        {
            rules = (await ServiceLocator.Get<AllData>().FetchRules() ?? throw new InvalidDataException("The server sent no rules.")).LocalizedRules;
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Info(nameof(PrivacyPopup), "we are in offline mode");
            AnalyticsManager.Instance?.LogOnboardingDropoff("privacy_rules_offline", isFirstSession: true);
        }

        showsRules = rules != "";
        if (showsRules)
            content.SetText(rules);
        else
            content.SetLocalizedText(ConnectionService.KeyOfWhatIsMissing("settings.rules_need_server"));
    }

    /// <summary>The line is back: it asks again for rules that haven't come.</summary>
    public void Resume()
    {
        if (!showsRules)
            Run(ShowRules);
    }

    /// <summary>Only the player's press comes this way. Whatever else closes the page accepts nothing.</summary>
    public override void ClosePopup()
    {
        if (showsRules)
            Preferences.Current.Set(AcceptedKey, 1);
        base.ClosePopup();
    }

    public override void OnClose()
    {
        AnalyticsManager.Instance?.LogOnboardingStep(5, "privacy_close", isFirstSession: true);
        AnalyticsManager.Instance?.LogRetentionMilestone("privacy_accepted");
        onComplete?.Invoke();
        base.OnClose();
    }
}

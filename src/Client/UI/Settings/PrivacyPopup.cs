namespace Brelta.Client;

/// <summary>The rules of the game and of its players' data. New players meet it at the end of their first start.</summary>
public sealed class PrivacyPopup() : RulesPopup("settings.rules", "scroll")
{
    Action? onComplete;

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
        try
        {
            if ((await ServiceLocator.Get<AllData>().FetchRules() ?? throw new InvalidDataException("The server sent no rules.")).LocalizedRules is { Length: > 0 } rules)
                content.SetText(rules);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Info(nameof(PrivacyPopup), "we are in offline mode");
            AnalyticsManager.Instance?.LogOnboardingDropoff("privacy_rules_offline", isFirstSession: true);
        }
    }

    public override void OnClose()
    {
        AnalyticsManager.Instance?.LogOnboardingStep(5, "privacy_close", isFirstSession: true);
        AnalyticsManager.Instance?.LogRetentionMilestone("privacy_accepted");
        onComplete?.Invoke();
        base.OnClose();
    }
}

namespace Brelta.Client;

/// <summary>Tells a banned player why, and for how long. When the time is over it goes, and the home screen opens anew.</summary>
public sealed class BanPopup : Popup
{
    public readonly TextPrefab banBodyText = new(fontSize: 42) { Wrap = true, Align = TextAlign.Center, Weight = Weight.Bold, MaxLines = 6 };
    public readonly CountdownTimer banCountdownTimer;

    public BanPopup()
    {
        var countdown = new CountdownPill(120) { Width = 560 };
        banCountdownTimer = countdown.Timer;
        banCountdownTimer.showDays = false;
        banCountdownTimer.Direction = Direction.LeftToRight;
        banCountdownTimer.OnTimerFinished += OnBanCountdownFinished;
        var meanwhile = new TextPrefab("home.ban_meanwhile", Look.Small) { Wrap = true, Align = TextAlign.Center, Color = Look.SoftInk };
        closeButton = new Button("home.ok", Tone.Blue);
        Body = new Sheet("home.ban_title", Look.Red, "hourglass") { Width = 880, Gap = 32, Children = [banBodyText, countdown, meanwhile, closeButton] };
    }

    /// <summary>There is nothing else to press, though it isn't green.</summary>
    internal override Node? KeyTarget => closeButton;

    /// <param name="bannedUntil">In Unix seconds.</param>
    public void SetBanDetails(string? reason, long bannedUntil)
    {
        banBodyText.SetPlayerText(string.IsNullOrWhiteSpace(reason) ? LocalizationManager.Get("home.ve_been_banned_breaking_rules") : reason.Trim());
        banCountdownTimer.StartTimer(TimeSpan.FromSeconds(bannedUntil - Host.Clock.Now.ToUnixTimeSeconds()));
    }

    void OnBanCountdownFinished()
    {
        ClosePopup();
        Host.Run(ReloadHomePanelAfterBanAsync);
    }

    public static Task ReloadHomePanelAfterBanAsync() => ClientCoordinator.Instance?.ReOpenPanel<HomePanel>() ?? Task.CompletedTask;
}

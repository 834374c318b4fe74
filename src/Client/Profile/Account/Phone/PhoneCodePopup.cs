namespace Brelta.Client;

/// <summary>
/// Asks for a phone number, then for the code that was sent to it. What the code is good for is up to those who derive from it.
/// Its calls are plain awaits: what the server has done must be followed up, also when the popup has been closed meanwhile.
/// </summary>
public abstract class PhoneCodePopup : Popup
{
    const int MinCodeLength = 4;

    /// <summary>The keys of what the popup says.</summary>
    protected sealed record Wording(string Title, string Picture, string Introduction, string InvalidNumber, string NotSent, string NotResent, string ShortCode);

    public readonly SubmitField phoneInput = new() { FontSize = 52, Align = TextAlign.Center, Weight = Weight.Bold, MaxLength = 24 };
    public readonly SubmitField codeInput = new() { FontSize = 60, Align = TextAlign.Center, Weight = Weight.Bold, MaxLength = 12 };
    public readonly Button submitPhoneButton = new("account.send_code", Tone.Green);
    public readonly Button submitCodeButton = new("common.confirm", Tone.Green) { Grow = 3 };
    public readonly Button resendCodeButton = new("account.resend_code", Tone.Gold) { Grow = 3 };
    public readonly Button backButton = new("account.back", Tone.Grey) { Grow = 2 };
    public readonly TextPrefab timerText = new(fontSize: Look.Heading) { Weight = Weight.Bold, Color = Look.Price };

    protected readonly NakamaConnection nakama = ServiceLocator.Get<NakamaConnection>();
    protected readonly Column phase1Holder = new() { Gap = 28 };
    readonly Column phase2Holder = new() { Gap = 28 };
    readonly TextPrefab sentTo = new() { Wrap = true, Align = TextAlign.Center };
    readonly Wording wording;
    Routine? timerRoutine;
    bool isAsking;

    /// <summary>The number to which the code has gone.</summary>
    string normalizedPhone = "";

    protected PhoneCodePopup(Wording wording)
    {
        this.wording = wording;
        phoneInput.Placeholder.Text = LocalizationManager.Get("account.phone_placeholder");
        codeInput.Placeholder.Text = LocalizationManager.Get("account.code_placeholder");
        phoneInput.Validate = codeInput.Validate = (_, _, letter) => LocalizationManager.NormalizeForDisplay($"{letter}")[0];
        phoneInput.Changed += _ => CheckPhoneInput();
        codeInput.Changed += _ => CheckCodeInput();
        submitPhoneButton.Pressed = () => Ask(OnSubmitPhoneClicked);
        submitCodeButton.Pressed = () => Ask(OnSubmitCodeClicked);
        phoneInput.Submitted = submitPhoneButton.PressByKey;
        codeInput.Submitted = submitCodeButton.PressByKey;
        resendCodeButton.Pressed = () => Ask(OnResendCodeClicked);
        backButton.Pressed = GoBack;

        var clock = new Row { Along = Align.Center, Gap = 12, Children = [new Image("stopwatch") { Width = 52, Height = 52 }, timerText] };
        phase1Holder.Add(new TextPrefab(wording.Introduction) { Wrap = true, Align = TextAlign.Center }, new FieldFrame(phoneInput) { Height = 124 }, submitPhoneButton);
        phase2Holder.Add(sentTo, new FieldFrame(codeInput) { Height = 124 }, clock, new Row { Gap = 20, Children = [submitCodeButton, resendCodeButton, backButton] });
        var sheet = new Sheet(wording.Title, Look.Green, wording.Picture) { Width = 900, Children = [phase1Holder, phase2Holder] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
        ResetUiPhase1();
    }

    string Code => LocalizationManager.ReadTyped(codeInput.Text).Trim().Trim('\u200B');

    public static string FormatCountdown(int totalSeconds) => $"{totalSeconds / 60:00}:{totalSeconds % 60:00}";

    public override void OnOpen()
    {
        base.OnOpen();
        phoneInput.Focus();
    }

    /// <summary>False once the player has been told why not.</summary>
    protected abstract Task<bool> MayUse(string phone, bool isFirstCheck);

    protected abstract Task<(bool Success, string? Message, int ResendIn)> RequestCode(string phone);

    protected abstract Task UseCode(string phone, string code);

    protected virtual void GoBack()
    {
        ResetUiPhase1();
        phoneInput.Text = LocalizationManager.NormalizeForDisplay(normalizedPhone);
        phoneInput.Focus();
    }

    /// <summary>One thing at a time, behind the loading overlay.</summary>
    void Ask(Func<Task> step) => Host.Run(async () =>
    {
        if (isAsking)
            return;
        isAsking = true;
        ServerChange.Begin();
        GameUICache.OpenDynamicLoadingPanel();
        try
        {
            await step();
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Warning(Name, error.Message);
            Toast.Error("profile.problem_connecting_server");
        }
        finally
        {
            isAsking = false;
            GameUICache.CloseDynamicLoadingPanel();
        }
    });

    async Task OnSubmitPhoneClicked()
    {
        if (!PhoneNumberValidator.TryNormalizeIranMobile(phoneInput.Text, out var phone))
        {
            Toast.Error(wording.InvalidNumber);
            return;
        }
        if (await MayUse(phone, isFirstCheck: true) && await SendCode(phone, wording.NotSent))
            EnterPhase2(phone);
    }

    void EnterPhase2(string phone)
    {
        // A friend's server sends nothing: its own machine shows the code.
        var isAtFriend = StackwellRuntime.ServerEnvironment == ServerEnvironment.Local && ServerLine.Current.Address is { IsLoopback: false };
        sentTo.SetText(LocalizationManager.GetFormatted(isAtFriend ? "account.code_at_friend" : "account.code_sent_to", phone));
        normalizedPhone = phone;
        codeInput.Text = "";
        phase1Holder.Active = false;
        phase2Holder.Active = true;
        CheckCodeInput();
        codeInput.Focus();
    }

    Task OnResendCodeClicked() => SendCode(normalizedPhone, wording.NotResent);

    async Task<bool> SendCode(string phone, string failure)
    {
        var (isSent, message, resendIn) = await RequestCode(phone);
        if (!isSent)
            Toast.Refused(message, failure);
        if (!isSent || IsDestroyed)
            return false;
        timerRoutine?.Stop();
        timerRoutine = Run(routine => CountDown(routine, resendIn));
        return true;
    }

    async Task OnSubmitCodeClicked()
    {
        if (Code is not { Length: >= MinCodeLength } code)
            Toast.Error(wording.ShortCode);
        else if (await MayUse(normalizedPhone, isFirstCheck: false))
            await UseCode(normalizedPhone, code);
    }

    async Task CountDown(Routine routine, int seconds)
    {
        SetResendCountdownState();
        // By the clock, not by counting: the player may leave the window to fetch the code.
        var end = Host.Clock.Real + seconds;
        for (var left = seconds; left > 0; left = (int)Math.Round(end - Host.Clock.Real))
        {
            timerText.SetText(FormatCountdown(left));
            await routine.RealSeconds(end - left + 1 - Host.Clock.Real);
        }
        timerText.SetText(FormatCountdown(0));
        SetResendReadyState();
    }

    void SetResendCountdownState() => (submitCodeButton.Active, resendCodeButton.Active) = (true, false);

    void SetResendReadyState() => (submitCodeButton.Active, resendCodeButton.Active) = (false, true);

    void ResetUiPhase1()
    {
        timerRoutine?.Stop();
        phase1Holder.Active = true;
        phase2Holder.Active = false;
        CheckPhoneInput();
        CheckCodeInput();
    }

    protected void CheckPhoneInput() => submitPhoneButton.Refused = !PhoneNumberValidator.TryNormalizeIranMobile(phoneInput.Text, out _);

    void CheckCodeInput() => submitCodeButton.Refused = Code.Length < MinCodeLength;
}

namespace Brelta.Client;

/// <summary>Starts a sign-in and waits for its address. After a cancelled one it stays, for another try.</summary>
public abstract class EmailSignInPopup : Popup
{
    public readonly Button googleSignInButton = new("account.sign_in", Tone.Blue, "envelope");
    protected readonly NakamaConnection nakamaConnection = ServiceLocator.Get<NakamaConnection>();
    protected readonly Sheet sheet;
    readonly GoogleAccountHandler signInSample = ServiceLocator.Get<GoogleAccountHandler>();
    readonly string failure;

    /// <param name="failure">The key of what a failed sign-in says.</param>
    protected EmailSignInPopup(string title, string picture, string introduction, string failure)
    {
        this.failure = failure;
        googleSignInButton.Pressed = signInSample.OnSignIn;
        sheet = new Sheet(title, Look.Blue, picture) { Width = 880, Gap = 32, Children = [new TextPrefab(introduction) { Wrap = true, Align = TextAlign.Center }, googleSignInButton] };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    /// <summary>
    /// Does with the address what the popup is for. It goes on when the popup closes: what the server has done must be
    /// followed up.
    /// </summary>
    protected abstract Task Use(string email);

    protected override void OnEnabled()
    {
        signInSample.OnSignInSuccesful += OnSignInSuccesful;
        signInSample.OnSignInFail += OnSignInFail;
    }

    protected override void OnDisabled()
    {
        signInSample.OnSignInSuccesful -= OnSignInSuccesful;
        signInSample.OnSignInFail -= OnSignInFail;
        signInSample.OnSignOut();
    }

    protected void ShowError(string text)
    {
        ClientCoordinator.Instance?.OpenErrorPopup()?.ShowError(text);
        ClosePopup();
    }

    void OnSignInFail() => ShowError(LocalizationManager.Get(failure));

    void OnSignInSuccesful(string email) => Host.Run(async () =>
    {
        googleSignInButton.Interactable = false;
        try
        {
            await Use(email);
        }
        catch (Exception error) when (error is not OperationCanceledException)
        {
            Log.Warning(Name, error.Message);
            Toast.Error("profile.problem_connecting_server");
        }
        finally
        {
            googleSignInButton.Live()?.Interactable = true;
        }
    });
}

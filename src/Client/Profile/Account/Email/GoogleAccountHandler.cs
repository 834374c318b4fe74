namespace Brelta.Client;

/// <summary>Signs the player in with a Google account, where the operator has set one up. Its events come on the game's thread.</summary>
public sealed class GoogleAccountHandler
{
    Action? abandon;

    public event Action<string>? OnSignInSuccesful;
    public event Action? OnSignInFail;
    public event Action? OnSignInCanceled;

    /// <summary>
    /// How the player shows the address. While it is null, every sign-in fails. Whoever starts the game may offer one for when the
    /// settings name no client.
    /// </summary>
    public IEmailSignIn? Way { get; set; }

    public void Configure()
    {
        if (StackwellRuntime.Config is { GoogleWebClientId.Length: > 0 } config)
            Way = new BrowserSignIn(config, Host.Current.OpenUrl);
    }

    /// <summary>Begins a sign-in, and gives up one that is still waiting: nobody tells the game when a browser is closed.</summary>
    public void OnSignIn() => Host.Run(async () =>
    {
        OnSignOut();
        using var running = new CancellationTokenSource();
        abandon = running.Cancel;
        Action? outcome;
        try
        {
            var email = await (Way ?? throw new InvalidOperationException("No sign-in is set up.")).SignIn(running.Token);
            outcome = email is null ? OnSignInCanceled : () => OnSignInSuccesful?.Invoke(email);
        }
        catch (Exception error)
        {
            if (!running.IsCancellationRequested)
                Log.Warning(nameof(GoogleAccountHandler), $"Got Error: {error.Message}");
            outcome = OnSignInFail;
        }
        if (running.IsCancellationRequested)
            return;
        abandon = null;
        outcome?.Invoke();
    });

    /// <summary>Nothing of a sign-in is kept, so only one that is under way has to end.</summary>
    public void OnSignOut()
    {
        abandon?.Invoke();
        abandon = null;
    }
}

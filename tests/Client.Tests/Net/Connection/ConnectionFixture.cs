namespace Brelta.Client.Tests;

/// <summary>A world with a server, and what a player sees of the line in it.</summary>
public abstract class ConnectionFixture : IDisposable
{
    protected const string LogIn = "/authenticate/device";

    protected World World { get; } = new();

    protected static bool ShowsHomeError => ConnectionService.IsConnectionErrorPopupVisible;

    protected static bool ShowsMatchError => ErrorPopup.Instance!.IsShowing;

    protected static bool ShowsLoading => LoadingPopup.Instance!.IsVisible;

    /// <summary>Presses the button with this text once the player can see it, as that of an error a few seconds after the line is lost.</summary>
    protected static void Press(Device game, string textKey)
    {
        game.PlayUntil(() => Find() is not null, atMost: 6);
        game.Play(0.6);
        game.Press(Find()!);

        Button? Find() => game.Root.FindAll<Button>().LastOrDefault(button => button.ActiveInTree && button.Label.GetText() == LocalizationManager.Get(textKey));
    }

    protected static void PressRetry(Device game)
    {
        game.PlayUntil(() => ConnectionService.IsAnyConnectionErrorPopupVisible, atMost: 6);
        game.Play(0.3);
        TroubledMatch.PressRetry(game);
    }

    /// <summary>How long it took.</summary>
    protected double SecondsUntil(Device game, Func<bool> condition)
    {
        var start = World.Seconds;
        game.PlayUntil(condition, atMost: 90);
        return World.Seconds - start;
    }

    protected static void EnterMatch(Device game, GameMode mode)
    {
        game.Wait(() => game.Get<NetworkGameManager>().HandleOfflineMode(mode, 4));
        game.PlayUntil(() => GameManager.Instance is { gameStarted: true });
    }

    public void Dispose()
    {
        World.Dispose();
        GC.SuppressFinalize(this);
    }
}

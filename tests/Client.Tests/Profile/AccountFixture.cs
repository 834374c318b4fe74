/*
 * Gives tests the steps that a player takes to prove a phone number, sign in with an address or
 * move to another account. Prove works on any PhoneCodePopup, and MoveTo finishes through
 * Reconnect so that the game is back at home under the new account.
 */
namespace Brelta.Client.Tests;

/// <summary>Names, and the phones and addresses that open an account.</summary>
public abstract class AccountFixture : ProfileFixture
{
    protected const string Address = "sara@example.org";

    /// <summary>
    /// Empties the field before tapping it, so text left from an earlier try does not mix with what
    /// is typed.
    /// </summary>
    protected static void Write(Device game, TextField field, string text)
    {
        field.Text = "";
        Tap(game, field);
        game.Type(text);
    }

    protected void Prove(Device game, PhoneCodePopup popup)
    {
        // The digits are Arabic-Indic ones, and the field must show them in the form of the
        // current language.
        Write(game, popup.phoneInput, "٠٩١٢ ١٢٣ ٤٥٦٧");
        Assert.Equal(LocalizationManager.NormalizeForDisplay("0912 123 4567"), popup.phoneInput.Text);
        Tap(game, popup.submitPhoneButton);
        Arrived<PhoneCodePopup>(game);
        // Reads the newest message, so the popup has to have arrived with the code sent first.
        Write(game, popup.codeInput, LocalizationManager.NormalizeForDisplay(World.TextMessages[^1].Code));
        Tap(game, popup.submitCodeButton);
    }

    protected static void SignIn(Device game, string address)
    {
        // The way of signing in is exchanged before the button is tapped, since the tap is what
        // opens the sheet.
        game.Get<GoogleAccountHandler>().Way = new UncheckedSignIn();
        Tap(game, Arrived<EmailSignInPopup>(game).googleSignInButton);
        var sheet = Arrived<UncheckedSignInPopup>(game);
        game.Type(address);
        Tap(game, sheet.okButton);
    }

    protected static void Reconnect(Device game)
    {
        game.Line.Cut();
        game.Line.Mend();
        game.Play(0.3);
        // A short break may or may not bring up the error of the home screen, and the retry is
        // pressed when it does.
        if (ShowsHomeError)
            Answer(game, "home.retry");
        game.PlayUntilHome();
    }

    protected static void MoveTo(Device game, string address)
    {
        Assert.True(game.Wait(() => game.Get<NakamaConnection>().SwitchAccount(address)).Success);
        Reconnect(game);
    }
}

/*
 * Shows the general dialogs over the home screen, most of them as bare popups without a running
 * game. Each page fills its popup first and hands it to OverHome, which the tutorial pages use
 * too. Only the question about quitting goes through a whole device.
 */
namespace Brelta.Gallery;

static class DialogPages
{
    /// <summary>A popup as it stands over the home screen.</summary>
    internal static Node OverHome(Popup popup)
    {
        // No client opens the popup here, so its OnOpen has to be called by hand.
        popup.OnOpen();
        return new Node { Children = [new Background(Background.Home), popup] };
    }

    [Page]
    static Node Confirmation()
    {
        var popup = new ConfirmationPopup();
        popup.Initialize(LocalizationManager.Get("home.do_want_quit_game"), null);
        popup.Warn("home.quit", "home.stay");
        return OverHome(popup);
    }

    [Page]
    static void ConfirmationOfQuitting(Device game)
    {
        game.AtHome();
        // The question must stand before the window is closed, because closing is what brings it
        // up.
        QuitQuestion.Stand(game, () => true);
        game.CloseWindow();
    }

    [Page]
    static Node ConfirmationWithToggle()
    {
        var popup = new ConfirmationPopup();
        popup.Initialize(LocalizationManager.Get("profile.sure_want_remove_friend"), _ => { }, showBlockToggle: true);
        popup.Warn("profile.remove_friend", "profile.keep_friend");
        return OverHome(popup);
    }

    [Page]
    static Node FullConfirmation()
    {
        var popup = new FullConfirmationPopup();
        popup.Initialize(LocalizationManager.Get("home.game_tutorial"), LocalizationManager.GetFormatted("home.want_try_game_tutorial", 100), null, null);
        return OverHome(popup);
    }

    [Page]
    static Node Error()
    {
        var popup = new ErrorPopup();
        popup.ShowError("MATCH_NOT_FOUND", null);
        return OverHome(popup);
    }

    [Page]
    static Node ConnectionError()
    {
        var popup = new ErrorPopup_Connection();
        popup.ShowError(LocalizationManager.Get("error.home_connection"), null);
        return OverHome(popup);
    }

    [Page]
    static Node Loading()
    {
        var loading = new LoadingPopup();
        // Show waits until OverHome has run OnOpen and the page has been returned.
        Host.Current.After(0.1, () => loading.Show(LoadingSource.Popup));
        return OverHome(loading);
    }

    [Page(seconds: 2.3)]
    static Node LoadingNetwork()
    {
        var loading = new LoadingPopup();
        Host.Current.After(0.1, () => loading.Show(LoadingSource.Network));
        // Progress comes 0.6 seconds after Show, and the picture at 2.3 leaves the bar 1.6 seconds
        // to move.
        Host.Current.After(0.7, () => loading.UpdateProgressBar(0.4f));
        return OverHome(loading);
    }
}

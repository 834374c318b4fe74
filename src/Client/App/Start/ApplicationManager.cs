/*
 * Ends the game by closing the current host's window.
 */
namespace Brelta.Client;

public static class ApplicationManager
{
    public static void Quit() => Host.Current.CloseWindow();
}

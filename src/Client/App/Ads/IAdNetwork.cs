namespace Brelta.Client;

/// <summary>
/// A service that pays for every film that a player watches. Each of these may take long, end with an
/// <see cref="AdException"/>, or never be answered.
/// </summary>
public interface IAdNetwork
{
    /// <param name="appKey">By what the network knows the game.</param>
    Task Start(string appKey, bool hasConsent);

    /// <summary>Fetches a film and hands back the id under which it can be shown, once.</summary>
    /// <param name="zone">The place in the game where it will be shown.</param>
    Task<string> Load(string zone);

    /// <summary>Shows a film. The task ends when the player has closed it.</summary>
    /// <param name="rewarded">They saw enough of it to be rewarded.</param>
    Task Show(string adId, Action opened, Action rewarded);
}

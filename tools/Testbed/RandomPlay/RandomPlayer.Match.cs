using Brelta.Client;

namespace Brelta.Testbed;

// Random presses alone would leave every match within a few turns, and nobody would ever see a set, a bankruptcy or the standings.
sealed partial class RandomPlayer
{
    GameManager? match;
    OnlinePlayer? earnest;

    /// <summary>In some matches it plays in earnest between its random presses, which then come seldom. True when it did.</summary>
    bool PlaysOn(List<Target> targets)
    {
        if (GameManager.Instance != match)
        {
            match = GameManager.Instance;
            earnest = Random.Next(3) == 0 ? new OnlinePlayer(Game) : null;
        }

        if (earnest is null || match is not { gameStarted: true } || targets.Exists(target => target.Screen is GameOverPanel or SceneDialog))
            return false;
        if (targets.Find(target => target.Screen is ConfirmationPopup question && target.Node == question.closeButton) is { } stay)
            Press(stay.Kind, stay.Point);
        else if (Random.Next(targets.Exists(target => target.Screen is null) ? 20 : 4) == 0)
            return false;
        else
            earnest.Act();
        return true;
    }
}

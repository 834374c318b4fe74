namespace Brelta.Client;

/// <summary>The standings at the end of a match.</summary>
public abstract class GameOverPanel : GameUIPopup
{
    /// <param name="players">The winner first.</param>
    /// <param name="myResult">What the person at this device has reached; none in matches that bring nothing.</param>
    public abstract void GameOver(IReadOnlyList<Player> players, bool dontGiveReward, GameOverResult? myResult);
}

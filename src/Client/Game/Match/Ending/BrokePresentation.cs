namespace Brelta.Client;

/// <summary>What is shown of a bankruptcy. Others that follow while it runs add to it.</summary>
sealed class BrokePresentation(Player player)
{
    public Player Player => player;

    /// <summary>The person at this device is out and gets to see their panel.</summary>
    public bool ShowsLocalPanel { get; set; }

    public GameRewards? Rewards { get; set; }
}

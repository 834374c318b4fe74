namespace Brelta.Client;

/// <summary>
/// One seat of a match. It plays its turns by the rules of the game, for a person on this device, a bot or a seat
/// that is played elsewhere. Each concern has a file of its own: <c>Player.Dice.cs</c>, <c>Player.Jail.cs</c> and so on.
/// </summary>
public partial class Player : Node
{
    /// <summary>Wallet, colour, team and record. The match driver and the online driver share and change it.</summary>
    public GamePlayerInfo config = new();

    public GameState gameState = Host.Current.Own<GameState>();

    /// <summary>The place in the match driver's seat list.</summary>
    public int id;

    /// <summary>The seat of the person who holds this device.</summary>
    public bool isThisPlayer;

    /// <summary>A person plays this seat on this device: its owner, or anybody when several people share one device.</summary>
    public bool isPlayablePlayer;

    public bool isTutorial;

    /// <summary>The server runs the match.</summary>
    public bool isOnline;

    /// <summary>Rerolls, redraws and throwing items can be paid for.</summary>
    public bool canSpendCoinAndGemAndToken;

    static GameManager? Manager => GameManager.Instance;

    public int GetId => id;

    public bool IsBot => config.isBot;

    public bool IsServerBot => config.isServerBot;

    public bool IsMyTurn => Manager?.currentPlayer == this;

    public string GetThisPlayerUserId => config.playerInfo.UserId ?? "";

    /// <summary>Whether this device decides the match.</summary>
    public bool UsesOfflineLegacyFlow => ClientGameFlow.UseOfflineLegacyFlow(gameState);
}

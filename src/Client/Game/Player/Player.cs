namespace Brelta.Client;

/// <summary>
/// One seat of a match. It plays its turns by the rules of the game, for a person on this device, a bot or a seat
/// that is played elsewhere. Each concern has a file of its own: <c>Player.Dice.cs</c>, <c>Player.Jail.cs</c> and so on.
/// Where the server decides the match, they hand over to their other halves in the folder <c>Online</c>. An operation that is
/// called with <c>serverMessage</c> shows what a message tells, and sends nothing.
/// </summary>
public partial class Player : Node
{
    const int NoTile = -1;

    /// <summary>Wallet, colour, team and record. The match driver and the online driver share and change it.</summary>
    public GamePlayerInfo config = new();

    public GameState gameState = Host.Own<GameState>();

    /// <summary>The place in the match driver's seat list.</summary>
    public int id;

    /// <summary>The seat of the person who holds this device.</summary>
    public bool isThisPlayer;

    /// <summary>A person plays this seat on this device: its owner, or anybody when several people share one device.</summary>
    public bool isPlayablePlayer;

    /// <summary>The board of the match; set by <see cref="Initialize"/>.</summary>
    public BoardManager board = null!;

    public readonly PlayerTurnManager playerTurnManager = new();
    public readonly Dice dice = new();
    public readonly Pawn pawn = new();

    /// <summary>What others see of the seat; null in a match that nobody watches.</summary>
    public PlayerDisplay? playerDisplay;

    /// <summary>The controls of the person who holds this device. Having them is what makes a seat that person's.</summary>
    public ThisPlayerUI? thisPlayerUI;

    public Player() => Add(playerTurnManager, dice, pawn);

    static GameManager? Manager => GameManager.Instance;

    public bool IsBot => config.isBot;

    public bool IsServerBot => config.isServerBot;

    public bool IsMyTurn => Manager?.currentPlayer == this;

    public string GetThisPlayerUserId => config.playerInfo.UserId ?? "";

    public bool isTutorial => gameState.gameMode == GameMode.OfflineTutorial;

    /// <summary>The server runs the match.</summary>
    public bool isOnline => gameState.gameMode.IsOnline;

    /// <summary>This device decides everything, also where the match looks like an online one.</summary>
    public bool UsesOfflineLegacyFlow => !isOnline;

    bool IsFakeOnline => gameState.gameMode.IsFakeOnline;

    public bool canSpendCoinAndGemAndToken => gameState.gameMode.HasPaidExtras;

    /// <summary>Takes its place in a new match, or in one that is entered again.</summary>
    public void Initialize(BoardManager board, int id, GamePlayerInfo config, bool isRejoin = false)
    {
        this.board = board;
        this.id = id;
        this.config = config;
        isThisPlayer = thisPlayerUI.IsAlive();
        isPlayablePlayer = isThisPlayer || gameState.gameMode == GameMode.OfflinePlayer;
        if (isTutorial && !isThisPlayer)
            config.isBot = true;

        TakeFirstMoney();

        playerTurnManager.Initialize(this);
        dice.Initialize(HandleOnDiceClick);
        pawn.Initialize(this);
        ShowColor();
        board.ResetPawn(pawn);
        LoadRerollPrice(isRejoin);
        thisPlayerUI.Live()?.Initialize(OnRerollClicked, rerollPrice, config.playerInfo.ticketInventory.reroll, isOnline || IsFakeOnline);
        thisPlayerUI.Live()?.SetTutorialHomeButtonActive(isTutorial);
        PrepareSocial();
        ListenForPresses();
        config.playerInfo.gamesPlayed++;
    }

    /// <summary>A scene seat that the match doesn't use.</summary>
    public void SetInactive()
    {
        pawn.Active = dice.Active = false;
        playerDisplay.Live()?.Active = false;
    }

    /// <summary>Tells the person at this device why nothing happened.</summary>
    void Refuse(string reasonKey)
    {
        if (isPlayablePlayer)
            ErrorHandler.Instance?.TypeError(LocalizationManager.Get(reasonKey));
    }

    void TellTutorial(StepType step, Tile? tile = null)
    {
        if (isThisPlayer)
            TutorialManager.instance?.TriggerStep(step, tile);
    }
}

namespace Brelta.Client;

/// <summary>The settings of the current match. All match code reads the one object that lives as long as the game.</summary>
public sealed class GameState
{
    /// <summary>This device drives the match for the others.</summary>
    public bool isAdmin;

    public bool serverTurnOrchestration;
    public int boardIndex;
    public bool rejoin;

    /// <summary>Seats played by people.</summary>
    public int realPlayerCountInGame;

    public GameMode gameMode;
    public GameDifficulty difficulty;

    public bool IsVoiceChatActive { get; set; }
}

namespace Brelta.Client;

/// <summary>The drawing layers of the match scene, from back to front.</summary>
public enum GameUILayer
{
    /// <summary>Around the board: the menu with the seats.</summary>
    Board,

    /// <summary>Decisions and most other popups of a match.</summary>
    GameUI,

    /// <summary>Over everything: start and end of a match, chat, settings.</summary>
    TopOverlay,
}

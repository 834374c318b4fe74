namespace Brelta.Client;

/// <summary>The standings of two teams.</summary>
public abstract class GameOverPanel2Vs2 : GameOverPanel;

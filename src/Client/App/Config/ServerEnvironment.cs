namespace Brelta.Client;

/// <summary>Which of the operator's game servers the game talks to.</summary>
public enum ServerEnvironment { Local = 0, Main = 1 }

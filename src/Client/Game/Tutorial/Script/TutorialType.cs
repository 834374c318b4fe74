namespace Brelta.Client;

/// <summary>Where a level of the tutorial is played.</summary>
public enum TutorialType { None, Game, Home }

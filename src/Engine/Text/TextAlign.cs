namespace Brelta.Engine;

/// <summary>On which side a text stands. "Start" is where reading begins: left in English, right in Persian.</summary>
public enum TextAlign { Start, Center, End, Left, Right }

namespace Brelta.Engine;

/// <summary>On which side a text stands. "Start" is where reading begins: left in English, right in Persian.</summary>
public enum Align { Start, Center, End, Left, Right }

/// <summary>Where a text stands in a rectangle that is taller than it.</summary>
public enum VerticalAlign { Middle, Top, Bottom }

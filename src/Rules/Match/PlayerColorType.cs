namespace Brelta.Rules;

/// <summary>The colour of a seat. In a two-against-two match both seats of a side wear the side's colour, blue or red.</summary>
public enum PlayerColorType { None = 0, Blue = 1, Green = 2, Yellow = 3, Red = 4 }

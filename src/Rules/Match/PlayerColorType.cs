namespace Brelta.Rules;

/// <summary>The colour of a seat; the bank and empty places have none.</summary>
public enum PlayerColorType { None, Blue, Green, Yellow, Red }

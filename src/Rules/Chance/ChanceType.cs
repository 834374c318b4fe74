namespace Brelta.Rules;

/// <summary>What a chance card does. "Give" and "get" are said by the player: give money to the bank, get it from there.</summary>
public enum ChanceType { None, Move, GiveMoney, GetMoney }

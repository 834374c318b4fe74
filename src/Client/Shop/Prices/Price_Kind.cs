namespace Brelta.Client;

/// <summary>What something is paid with.</summary>
public enum Price_Kind { Coin = 0, Gem = 1 }

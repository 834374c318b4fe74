namespace Brelta.Client;

/// <summary>The gifts that come back every day. The server knows them by these names.</summary>
public enum FreeGiftType { Wheel = 0, Coin_Ad = 1, Gem_Ad = 2 }

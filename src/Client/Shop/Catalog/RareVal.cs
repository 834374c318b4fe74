namespace Brelta.Client;

/// <summary>How rare a cosmetic is.</summary>
public enum RareVal { Common = 0, Special = 1, Rare = 2, Legendary = 3 }

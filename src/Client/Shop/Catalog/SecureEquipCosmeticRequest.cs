namespace Brelta.Client;

/// <summary>The player wants to wear a cosmetic that they own.</summary>
public sealed record SecureEquipCosmeticRequest(string cosmeticKind, int itemValue);

namespace Brelta.Client;

/// <summary>Where the marker stands that leads to a cosmetic just won. The numbers are stored.</summary>
public enum NewCosmeticNotifyStep { None = 0, HomeProfile = 1, ProfileEntry = 2, InventoryCategory = 3 }

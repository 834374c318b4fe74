namespace Brelta.Client;

/// <summary>Where the marker stands that leads to a collection just completed. The numbers are stored.</summary>
public enum CollectionCelebrationNotifyStep { None = 0, HomeProfile = 1, ProfileEntry = 2, InventoryCollectionTab = 3 }

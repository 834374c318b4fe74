namespace Brelta.Client;

/// <summary>The tickets that clan members give each other.</summary>
public enum DonationAssetType { Reroll = 0, Redraw = 1, Escape = 2 }

namespace Brelta.Client;

/// <summary>What a cosmetic is to this player: worn, owned, for sale, to be won somewhere, or only to be looked at.</summary>
public enum ItemStatus { Selected, Purchased, Price, Invite, Pass, Wheel, DiscountPackage, Puzzle, Collection, Challenge, Building, IranTour, Empty }

namespace Brelta.Client;

/// <summary>Where a cosmetic is to be had. Only those of the shop can be bought.</summary>
public enum GetItemFrom
{
    Shop = 0,
    Pass = 1,
    Invite = 2,
    Wheel = 3,
    DiscountPackage = 4,
    Puzzle = 5,
    Collection = 6,
    Challenge = 7,
    Building = 8,
    IranTour = 9,
}

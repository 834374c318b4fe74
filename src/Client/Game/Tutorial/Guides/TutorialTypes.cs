/*
 * Tells the guides apart by subject; guides.json can use these names, so rename both together.
 */
namespace Brelta.Client;

/// <summary>What a guide explains.</summary>
public enum TutorialTypes
{
    AuctionTutorial = 0,
    ConstructionTutorial = 1,
    BuyCitiesTutorial = 2,
    Booster = 3,
    Tournament = 4,
    Puzzle = 5,
    ChallengesAndRewards = 6,
    Clan = 7,
    IranTourism = 8,
}

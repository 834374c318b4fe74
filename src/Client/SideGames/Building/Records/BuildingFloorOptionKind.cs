/*
 * Numbers the floor kinds; UsualFloors calculates with these values.
 */
namespace Brelta.Client;

public enum BuildingFloorOptionKind { Normal = 0, Fancy = 1, SuperFancy = 2 }

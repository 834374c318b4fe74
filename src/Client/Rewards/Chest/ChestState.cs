/*
 * Holds only an enum, whose default value is ShowChest.
 */
namespace Brelta.Client;

public enum ChestState { ShowChest, OpenChest, ShowBottomCart, Close }

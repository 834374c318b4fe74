namespace Brelta.Client;

/// <summary>What lies in the player's ticket bag: four tickets, then the things that can be thrown in a match.</summary>
public enum TicketKind
{
    RerollTicket = 0,
    RedrawTicket = 1,
    ReWheelTicket = 2,
    EscapeCardTicket = 3,
    RTG_Tomato_0 = 4,
    RTG_Slipper_1 = 5,
    RTG_Heart_2 = 6,
    RTG_Flower_3 = 7,
    RTG_Egg_4 = 8,
    RTG_Bomb_5 = 9,
}

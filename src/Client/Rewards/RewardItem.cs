namespace Brelta.Client;

/// <summary>The kinds of things a player can win.</summary>
public enum RewardItem
{
    Coin, Gem, Avatar, Dice, Frame, Banner, Logo, TextSticker, Pawn, Board,
    RerollTicket, RedrawTicket, RewheelTicket, EscapeCard, RealTimeGift, PuzzlePiece, BuildingTessik, IranTourismTicket,
}

namespace Brelta.Client;

public enum SupplType { Dice = 0, ImageSticker = 1, Pawn = 2, TextSticker = 3 }

/*
 * Gives four names fixed numbers, so that reordering them changes no value.
 */
namespace Brelta.Client;

[Spare]
public enum SupplType { Dice = 0, ImageSticker = 1, Pawn = 2, TextSticker = 3 }

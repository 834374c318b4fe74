/*
 * Gives the tournament's fee a type of its own, adding nothing to PuzzleEntryCost.
 */
namespace Brelta.Client;

public sealed class EntryFee : PuzzleEntryCost;

namespace Brelta.Client;

/// <summary>A seat's pawn on the board.</summary>
public partial class Pawn : Node;

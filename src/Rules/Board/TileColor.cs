namespace Brelta.Rules;

/// <summary>The groups of streets.</summary>
public enum TileColor { None, Brown, Cyan, Pink, Blue, Orange, Green, Purple }

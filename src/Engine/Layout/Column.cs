namespace Brelta.Engine;

/// <summary>Children below each other.</summary>
public class Column() : Line(downwards: true);

namespace Brelta.Engine;

/// <summary>Children side by side, from where reading begins.</summary>
public class Row() : Line(downwards: false);

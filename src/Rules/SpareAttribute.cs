namespace Brelta.Rules;

/// <summary>
/// Marks what is complete and belongs to the game's operations, though nothing in the game calls or reads it today. Changing it
/// changes nothing that a player sees.
/// </summary>
[AttributeUsage(AttributeTargets.All)]
public sealed class SpareAttribute : Attribute;

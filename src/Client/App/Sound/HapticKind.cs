namespace Brelta.Client;

/// <summary>The patterns that players feel.</summary>
public enum HapticKind { Selection, Success, Failure, LightImpact }

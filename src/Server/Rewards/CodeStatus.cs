namespace Brelta.Server;

/// <summary>What came of a code, by its number on the wire.</summary>
enum CodeStatus { AlreadyHad = -1, Unknown = 0, Granted = 1 }

namespace Brelta.Server;

/// <summary>A feature's tables, as the steps (migrations) that lead to them. A released one is never changed: add another.</summary>
/// <param name="Name">Under which the file counts the steps it has been through.</param>
public sealed record Schema(string Name, params string[] Steps);

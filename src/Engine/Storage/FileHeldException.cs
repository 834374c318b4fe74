namespace Brelta.Engine;

/// <summary>A file is there and can't be opened now: a backup or a virus scanner may hold it. What it says still counts.</summary>
public sealed class FileHeldException(string message, Exception cause) : IOException(message, cause);

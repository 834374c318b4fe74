namespace Brelta.Server;

/// <summary>The stored data can't be used. It has been left as it was.</summary>
public sealed class StorageException(string message, Exception? cause = null) : Exception(message, cause);

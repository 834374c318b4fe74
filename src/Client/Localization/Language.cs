namespace Brelta.Client;

/// <summary>The interface language. It always follows the <see cref="Region"/>.</summary>
public enum Language { Persian = 0, English = 1 }

/// <summary>Where the account is at home.</summary>
public enum Region { Persian = 0, Foreign = 1 }

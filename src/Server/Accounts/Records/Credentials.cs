namespace Brelta.Server;

/// <summary>What opens an account. Nobody but its owner ever sees any of it.</summary>
public sealed class Credentials
{
    public string? DeviceId, CustomId;

    /// <summary>In lower case.</summary>
    public string? Email;

    /// <summary>Each of them opens the e-mail's login. They stand in the order of their last use. See <see cref="Passwords"/>.</summary>
    public List<string> PasswordHashes = [];
}

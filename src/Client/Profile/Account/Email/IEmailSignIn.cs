namespace Brelta.Client;

/// <summary>A way for the player to show which e-mail address is theirs.</summary>
public interface IEmailSignIn
{
    /// <summary>Gives the address, or null when the player has cancelled. A failure is thrown.</summary>
    Task<string?> SignIn(CancellationToken abandoned);
}

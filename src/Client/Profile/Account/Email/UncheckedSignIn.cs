namespace Brelta.Client;

/// <summary>Takes the player's word for their address. Only for the stand-in server, on which no stranger has an account.</summary>
public sealed class UncheckedSignIn : IEmailSignIn
{
    public async Task<string?> SignIn(CancellationToken abandoned)
    {
        if (ClientCoordinator.Instance is not { } coordinator || await coordinator.OpenPopup<UncheckedSignInPopup>() is not { } sheet)
            return null;
        using var closing = abandoned.Register(sheet.ClosePopup);
        var address = await sheet.Answer;
        return address is null || address.Split('@') is [{ Length: > 0 }, var domain] && domain.Trim('.').Contains('.') && !address.Any(char.IsWhiteSpace)
            ? address
            : throw new FormatException("That is no e-mail address.");
    }
}

using System.Text;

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
        return address is null || IsAddress(address) ? address : throw new FormatException("That is no e-mail address.");
    }

    /// <summary>Whether it looks like an address. Of one that is too short or too long, the server could not even tell whether it is taken.</summary>
    static bool IsAddress(string text) => text.Split('@') is [{ Length: > 0 }, var domain] && domain.Trim('.').Contains('.') && !text.Any(char.IsWhiteSpace)
        && Encoding.UTF8.GetByteCount(text) is >= 6 and <= 128;
}

namespace Brelta.Server;

/// <param name="notifType">"news" or "warning"; any other has no decoration.</param>
/// <param name="image_url">An address, or the name of one of the <see cref="WebFiles"/>; so is <paramref name="redirect_url"/>.</param>
public sealed record PersonalMessage(
    string title, string? description = null, string notifType = "news", string? image_url = null, string? redirect_url = null, string? ok_button_text = null);

/// <summary>What the operator writes to one player. No remote call reaches this.</summary>
public sealed class PersonalMessages : Feature
{
    internal const int Code = 1002;

    /// <summary>Gives the notice's id.</summary>
    public string Send(string userId, PersonalMessage message) => Notices.Send(userId, Code, message.title, message)!;

    /// <summary>A new player's inbox shows no news yet. The game is about to list it, so nothing is pushed.</summary>
    [On]
    void Welcome(NewcomerArrived newcomer)
    {
        var message = Content.Read<InBothLanguages<PersonalMessage>>("welcome").For(newcomer.Account);
        Notices.Send(newcomer.Account.Id, Code, message.title, message, push: false);
    }

    /// <summary>Puts addresses into a message when the inbox is listed: where the server's own files are found depends on who asks.</summary>
    internal static string WithAddresses(string content, Request request) => !WebFiles.IsNamedIn(content) ? content
        : ServerJson.AsStored(WebFiles.Resolve(ServerJson.Tree(content), request, "image_url", "redirect_url"));
}

namespace Brelta.Client;

public static class FriendDirectMessagePreview
{
    /// <summary>The one line that stands for a message on a friend's card.</summary>
    public static string GetPreview(ChatMessageDto? message) => message switch
    {
        null => "",
        { friendGiftPackage: true, friendGiftPreview: { Length: > 0 } preview } => preview,
        { friendGiftPackage: true, packageName: { Length: > 0 } name } => name,
        { friendGiftPackage: true } => LocalizationManager.Get("common.friend_gift"),
        { stickerMassage: true } => LocalizationManager.Get("friend.sticker"),
        _ => message.Content ?? "",
    };
}

namespace Brelta.Client;

/// <summary>What a gift's bubble says.</summary>
public static class FriendGiftText
{
    /// <summary>By this a chat's last line is known to be a gift.</summary>
    public const string Mark = ".ThisIsAFriendGiftStructure.";

    public static string BuildGiftTitle(bool isSender, bool isReceived) => LocalizationManager.Get((isSender, isReceived) switch
    {
        (true, true) => "chat.friend_said_thanks",
        (true, false) => "chat.sent_gift",
        (false, true) => "chat.gift_received_2",
        (false, false) => "chat.ve_got_gift",
    });

    public static string BuildGiftDescription(ChatMessageDto gift) => ResolveFriendGiftStructureText(
        Array.Find([gift.packageName, gift.friendGiftPreview, gift.friendGiftDescription], text => !string.IsNullOrEmpty(text)) ?? LocalizationManager.Get("common.friend_gift"));

    /// <summary>The server writes both languages into one text: Persian, a stroke, English.</summary>
    public static string ResolveFriendGiftStructureText(string raw) => raw.Replace(Mark, "").Split('/', 2, StringSplitOptions.TrimEntries) switch
    {
        [var fa, var en] => LocalizationManager.PickPreferLegacy(fa, en, fa),
        var whole => whole[0],
    };
}

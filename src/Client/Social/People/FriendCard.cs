/*
 * Fills a friend's row and keeps it in step with news and presence. SetInfo lets the base class
 * store the player and wire the presses, then sets the level, the news mark and the presence. Each
 * change of presence ends in UpdateLastMessageDisplay, so the time and the chat line are written
 * anew with it. News and presence are also written back into the PlayerInfo that the card holds.
 */
namespace Brelta.Client;

/// <summary>A friend in the list, with the last line of the chat. The card opens that chat, the avatar the profile.</summary>
public sealed class FriendCard : UserCard
{
    readonly OnlineStatus status = new();
    readonly TextPrefab lastMessage = new(fontSize: Look.Small) { MaxLines = 1, MinFontSize = null };
    readonly TextPrefab lastOnlineTimeText = new(fontSize: Look.Small) { Color = Look.SoftInk };
    readonly Badge notif = new() { Place = Place.TopEnd(44, 44, -8, -8) };

    public FriendCard()
    {
        words.Add(lastMessage);
        line.Add(new Column { Across = Align.End, Gap = 6, Children = [status, lastOnlineTimeText] });
        Add(notif);
    }

    public override void SetInfo(PlayerInfo player, bool isGuest = false)
    {
        // Has to come first: it stores the player in cardPlayerInfo, which the calls below write
        // to. Run later, they would put this friend's flags on the record shown before.
        base.SetInfo(player);
        avatarHolder.Level = player.level;
        SetNewMessageState(player.haveNewMessage);
        UpdateOnlineStatus(player.online, player.inGame);
    }

    public override void SetOnclickAction()
    {
        if (cardPlayerInfo is not { } friend)
            return;
        // The avatar gets its own press, apart from that of the card. Both capture the friend of
        // this moment, so they have to be wired again for another player, as the base SetInfo
        // does.
        avatarHolder.Pressed = () =>
        {
            AudioManager.Play("Button");
            Run(() => OthersProfilePopup.Show(friend));
        };
        PressedAsync = async () =>
        {
            await Await(ChatFriendPopup.Show(friend));
            // Runs only when the task of the chat popup has finished; until then the card keeps
            // its mark.
            SetNewMessageState(false);
        };
    }

    public void SetNewMessageState(bool hasNews)
    {
        cardPlayerInfo?.haveNewMessage = hasNews;
        notif.Active = Selected = hasNews;
        (lastMessage.Color, lastMessage.Weight) = hasNews ? (Look.Ink, Weight.Bold) : (Look.SoftInk, default(Weight));
    }

    public void UpdateOnlineStatus(bool isOnline, bool isInGame) => UpdateOnlineStatus(OnlineStatus.Of(isOnline, isInGame));

    public void UpdateOnlineStatus(OnlineStatusEnum state)
    {
        status.SetStatus(state);
        if (cardPlayerInfo is { } friend)
        {
            // The flags are derived from the state, so they can't contradict each other: not
            // online but in a game becomes Offline, and inGame is then stored as false.
            friend.online = state != OnlineStatusEnum.Offline;
            friend.inGame = state == OnlineStatusEnum.InGame;
        }
        UpdateLastMessageDisplay();
    }

    public void UpdateLastMessageDisplay()
    {
        if (cardPlayerInfo is not { } friend)
            return;
        lastOnlineTimeText.ShowLastOnline(friend);
        lastMessage.SetText(GetLastMessageDisplayText(friend.lastMessage, friend.lastMessageIsSentByMe, friend.playerName));
    }

    /// <summary>As markup, in which what people wrote is safe.</summary>
    public static string GetLastMessageDisplayText(string? text, bool isSentByMe, string? friendName)
    {
        if (string.IsNullOrEmpty(text))
            return LocalizationManager.Get("chat.no_messages_yet");
        // Gifts are tested before stickers, so a text that passes both tests reads as a gift. Only
        // ordinary text is filtered and passed through RichText.Name, as the other two show fixed
        // phrases.
        var body = IsGiftContent(text) ? LocalizationManager.Get(isSentByMe ? "chat.gift_sent" : "chat.gift_received")
            : IsStickerContent(text) ? LocalizationManager.Get("chat.sticker")
            : RichText.Name(TextFilter.Clean(text));
        return (isSentByMe ? LocalizationManager.Get("friend.you") : $"{RichText.Name(friendName ?? "")} : ") + body;
    }

    public static bool IsStickerContent(string text) => StickerData.Read(text) is not null;

    /// <summary>
    /// One sign is enough. The first three are looked for anywhere in the text, the last as a
    /// friendGiftPackage field in the parsed message.
    /// </summary>
    public static bool IsGiftContent(string text) => text.Contains(FriendGiftText.Mark, StringComparison.Ordinal)
        || text.Contains("[Friend gift]", StringComparison.OrdinalIgnoreCase)
        || text.Contains("هدیه دوستانه", StringComparison.Ordinal)
        || WireValues.ReadOptionalBool(Wire.TryParse(text)?["friendGiftPackage"], false);
}

/*
 * Keeps two lists in step: gameChatMessages, which is searched and counted, and the children of
 * chatMessagHolder, which are laid out. New bubbles enter both through InsertBubble, whether they
 * come from the first page, an older page, a live message or an edit. ShrinkAway takes a bubble
 * out of the first list at once and out of the layout after its animation. IsShown filters what
 * may appear, and deletedIds keeps a removed message from returning with a late page.
 */
namespace Brelta.Client;

// The list of bubbles. One id has one bubble.
public abstract partial class ChatPopup
{
    /// <summary>From the top.</summary>
    protected readonly List<ChatMessage> gameChatMessages = [];

    /// <summary>Its first row holds the button for older messages; the bubbles follow.</summary>
    readonly Column chatMessagHolder = new() { Gap = 18 };

    readonly Row moreRow = new() { Along = Align.Center, Active = false };
    readonly Button moreButton = new("chat.older_messages", Tone.White, "scroll", ButtonSize.Small) { Name = "More" };
    readonly EmptyState nothingYet = new("wave-hand", "chat.say_hello", onDark: true) { Active = false };

    /// <summary>The messages that were deleted. A page that was already under way may still hold them.</summary>
    readonly HashSet<string> deletedIds = [];

    public IReadOnlyList<ChatMessage> Bubbles => gameChatMessages;

    /// <summary>
    /// Null while the player isn't loaded, and then no message counts as own. That is why
    /// LoadFirstPage waits for the player before it makes bubbles, whose side depends on it.
    /// </summary>
    protected string? GetLocalUserId() => thisPlayer?.UserId is { Length: > 0 } me ? me : null;

    protected bool IsOwnMessage(ChatMessageDto message) => GetLocalUserId() is { } me && message.SenderId == me;

    protected ChatObjectKind GetKind(ChatMessageDto message) => ChatKinds.Of(message, IsOwnMessage(message));

    protected bool HasMessageInView(string? id) => FindChatMessageById(id) is not null;

    /// <summary>
    /// An empty id finds nothing, so two messages without ids are never taken for the same one.
    /// </summary>
    protected ChatMessage? FindChatMessageById(string? id) => string.IsNullOrEmpty(id) ? null : gameChatMessages.Find(bubble => bubble.MessageId == id);

    /// <summary>Whose avatar and role a message shows.</summary>
    protected virtual PlayerInfo? GetChatSenderPlayerInfo(ChatMessageDto message) => FindGroupMember(message.SenderId);

    protected virtual void ConfigureChatMessageHandlers(ChatMessage bubble, ChatMessageDto message, ChatObjectKind kind) =>
        bubble.ApplyChatRole(isGroupMessage, setName && kind.HasNameRow() && !kind.IsOwn() ? GetChatSenderPlayerInfo(message) : null);

    /// <summary>The first page, oldest first. What has arrived while it was loading stays below it.</summary>
    protected void SetMessages(IEnumerable<ChatMessageDto> page, bool hasMoreOlderMessages)
    {
        // The place for the next message of the page. If x arrived early and the page is a, b, x,
        // then a goes to 0, b to 1, and x is found at 2, which moves the place to 3. Early
        // messages that the page lacks end up below it.
        var place = 0;
        foreach (var message in page.Where(IsShown))
        {
            if (FindChatMessageById(message.id) is { } early)
                place = gameChatMessages.IndexOf(early) + 1;
            else if (!TryRefreshDonationMessage(message))
                InsertBubble(place++, message);
        }
        moreRow.Active = hasMoreOlderMessages;
        // Takes the parameter, not HasMorePages, which is still true here because isHistoryShown
        // is set only after this method.
        ShowWhetherEmpty(hasMoreOlderMessages);
        ScrollToBottomImmediately();
    }

    /// <summary>Appends a message, unless it is none to show or only changes an invitation or a request that is there.</summary>
    protected void SetMessage(ChatMessageDto message)
    {
        if (IsShown(message))
            RecieveMessage(message);
    }

    void RecieveMessage(ChatMessageDto message)
    {
        // An invitation that is already there is updated in its own bubble; one with an unknown id
        // is appended like other messages.
        if (message.isPartyMessage && FindChatMessageById(message.id) is ChatMessagePartyGame invitation)
            invitation.UpdateAddedObjects(message);
        else if (!TryRefreshDonationMessage(message))
            InsertBubble(gameChatMessages.Count, message);
    }

    /// <summary>Appends a message that has just arrived, with its sound. Only an own one takes a reader away from older messages.</summary>
    protected void PresentNewMessage(ChatMessageDto message)
    {
        // A change to a message that lies further back than the loaded pages is no new one: its page will bring it.
        if (HasMoreHistory && message.Timestamp < gameChatMessages.FirstOrDefault()?.Record?.Timestamp)
            return;
        // Read before the new bubble lengthens the list, after which the reader would seem to be
        // further from the end.
        var wasAtBottom = IsAtBottom;
        var count = gameChatMessages.Count;
        SetMessage(message);
        // The same count means that the message was filtered out or changed an existing bubble, so
        // there is no animation, sound or count of new messages.
        if (gameChatMessages.Count == count)
            return;
        var arrived = gameChatMessages[^1].contentHolder;
        arrived.Scale = new(0.8f);
        arrived.ScaleTo(1, 0.2, Ease.OutBack);
        OnNewMessageReceivedFromServer(wasAtBottom || IsOwnMessage(message));
        if (wasAtBottom && !IsOwnMessage(message))
            PressGuard.Distrust(chatMessagHolder);
        AudioManager.Play(IsOwnMessage(message) ? "SendMessage" : "RecieveMessage");
    }

    /// <summary>An older page, newest first. The reader stays at the same message.</summary>
    protected void HandleLoadedMessages(IEnumerable<ChatMessageDto> page) => KeepingInView(gameChatMessages.FirstOrDefault(), () =>
    {
        // The filter runs lazily, between the insertions, so a message that occurs twice in the
        // page is caught the second time.
        PrependMessages(page.Where(message => IsShown(message) && !HasMessageInView(message.id)));
        moreRow.Active = HasMoreHistory;
    });

    void PrependMessages(IEnumerable<ChatMessageDto> newestFirst)
    {
        // Inserting each at the top turns the order round: c, b, a above d becomes a, b, c, d.
        foreach (var message in newestFirst)
            InsertBubble(0, message);
    }

    /// <summary>A deletion counts as handled whether or not its message is shown. Gifts change by <see cref="TryRefreshFriendGiftMessage"/>.</summary>
    protected bool TryReplaceExistingMessage(ChatMessageDto updated)
    {
        if (string.IsNullOrEmpty(updated.id))
            return false;
        if (updated.deletedMessage)
        {
            TryRemoveDeletedMessageBubble(updated.id);
            return true;
        }
        // Comes before the search by id, because a request may be found by its request id alone
        // and keeps its bubble.
        if (ChatKinds.IsDonation(updated))
            return TryRefreshDonationMessage(updated);
        if (updated.friendGiftPackage || FindChatMessageById(updated.id) is not { } old)
            return false;

        // The new bubble goes in while the old one still marks the place: a, b, c becomes a, new
        // b, b, c, and then the old b leaves. It is made anew because an edit may change the kind.
        InsertBubble(gameChatMessages.IndexOf(old), updated);
        gameChatMessages.Remove(old);
        old.DestroyChat();
        return true;
    }

    protected bool TryRefreshFriendGiftMessage(ChatMessageDto updated)
    {
        var gift = updated.friendGiftPackage ? FindChatMessageById(updated.id) as ChatMessageFriendGift : null;
        gift?.ApplyUpdateFromDto(updated);
        return gift is not null;
    }

    protected bool TryRemoveDeletedMessageBubble(string? id)
    {
        // Noted even when no bubble is found, since a page loaded later may still bring the
        // message.
        if (!string.IsNullOrEmpty(id))
            deletedIds.Add(id);
        return ShrinkAway(FindChatMessageById(id));
    }

    protected void ClearAll()
    {
        gameChatMessages.Clear();
        // Goes through the layout, as bubbles that are shrinking away have already left
        // gameChatMessages. The row with the button is no ChatMessage and stays.
        foreach (var bubble in chatMessagHolder.Children.OfType<ChatMessage>().ToList())
            bubble.Destroy();
        newMessagesCountWhenScrolledUp = 0;
    }

    protected void SeeAll() => gameChatMessages.ForEach(bubble => bubble.isWatched = true);

    bool IsShown(ChatMessageDto message) => message is { deletedMessage: false, requestDenied: false } && !IsDonationCancelled(message)
        && !deletedIds.Contains(message.id ?? "") && !allData.Friends.IsUnwanted(message);

    bool ShrinkAway(ChatMessage? bubble)
    {
        if (bubble is null)
            return false;
        // Needs the bubble's index, so it must run before the removal. With 10 bubbles of which 2
        // are new, index 8 or 9 lowers the count.
        ForgetAsNew(bubble);
        gameChatMessages.Remove(bubble);
        ShowWhetherEmpty(HasMorePages);
        bubble.ResetRemoveButton();
        bubble.contentHolder.ScaleTo(0.15f, 0.15).Then(() =>
        {
            // The bubble to hold on to is chosen when the animation ends, as the reader may have
            // scrolled meanwhile.
            KeepingInView(gameChatMessages.Find(other => IsMessageTransformVisibleInViewport(other)), bubble.DestroyChat);
            PressGuard.Distrust(chatMessagHolder);
        });
        return true;
    }

    void ShowWhetherEmpty(bool hasMoreMessages) => nothingYet.Active = gameChatMessages.Count == 0 && !hasMoreMessages;

    void InsertBubble(int index, ChatMessageDto message)
    {
        var kind = GetKind(message);
        var bubble = InstantiateChatPrefabForKind(kind);
        bubble.Record = message;
        bubble.Kind = kind;
        nothingYet.Active = false;
        // The index counts bubbles, while the layout also holds the button's row and bubbles that
        // are shrinking, hence the sibling index. An index past the last bubble appends. This must
        // precede the insertion below, or the lookup would find the new bubble itself.
        chatMessagHolder.Insert(gameChatMessages.ElementAtOrDefault(index)?.SiblingIndex ?? chatMessagHolder.Children.Count, bubble);
        gameChatMessages.Insert(index, bubble);
        Fill(bubble, message, kind);
        bubble.SetTimestamp(message.Timestamp);
    }

    /// <summary>
    /// Also runs again for existing bubbles through ShowSenderOf, so the handlers are set anew each
    /// time.
    /// </summary>
    void Fill(ChatMessage bubble, ChatMessageDto message, ChatObjectKind kind)
    {
        bubble.SendMessage(ChatKinds.GetChatMessage(message, kind), setName && kind.HasNameRow() ? message.SenderName ?? "" : null, GetChatSenderPlayerInfo(message), seat: null);
        ConfigureChatMessageHandlers(bubble, message, kind);
    }

    /// <summary>Whoever wrote them is known by now.</summary>
    protected void ShowSenderOf(List<ChatMessage> bubbles) => RebuildLayoutPreserveScroll(() => bubbles.ForEach(bubble => Fill(bubble, bubble.Record!, bubble.Kind!.Value)));

    ChatMessage InstantiateChatPrefabForKind(ChatObjectKind kind) => kind switch
    {
        ChatObjectKind.Left or ChatObjectKind.Right => new ChatMessage(kind.IsOwn()),
        ChatObjectKind.StickerLeft or ChatObjectKind.StickerRight => new ChatMessageSticker(kind.IsOwn()),
        ChatObjectKind.FriendGiftLeft or ChatObjectKind.FriendGiftRight => new ChatMessageFriendGift(kind.IsOwn()),
        ChatObjectKind.PartyGame or ChatObjectKind.PartyGame2Vs2 => new ChatMessagePartyGame(kind),
        ChatObjectKind.Donation => MakeDonationBubble(),
        _ => new ChatMessageNotice(kind),
    };
}

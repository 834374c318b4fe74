/*
 * Runs the chat with one friend on top of the shared chat popup: LoadData picks the friend, signs
 * on with the data layer and reloads the history, and StopListening signs off again. The fields
 * chatOwner and chatOwnerID say whose chat it is for fetching, sending, marking as read and
 * deleting, so both are set before loading starts. Live messages enter through
 * ServerMessageRecieved, which drops those of other chats and then updates a bubble or adds one. A
 * deletion goes from the bubble's button through a question to Delete.
 */
namespace Brelta.Client;

/// <summary>The chat with one friend.</summary>
public sealed class ChatFriendPopup : ChatPopup
{
    const string FireworkAudioKey = "Firework";

    /// <summary>The end of the fireworks' sound is only their echo.</summary>
    const double FireworkEcho = 1.8;

    readonly UserInfoCard_Header infoHeader = new() { Grow = 1 };
    readonly Particles[] fireworkParticles = [Firework(0.25f, 0.3f), Firework(0.75f, 0.42f), Firework(0.45f, 0.58f)];
    /// <summary>
    /// Null until the first LoadData, which tells StopListening and CatchUp that there is nothing
    /// to undo or check. Closing doesn't reset it.
    /// </summary>
    PlayerInfo? chatOwner;

    public ChatFriendPopup()
    {
        // Only one other person writes here, so Fill passes no name to the bubbles and
        // ApplyChatRole gets null instead of a sender.
        setName = false;
        header.Add(infoHeader);
        foreach (var firework in fireworkParticles)
            Add(firework);
    }

    public string ChatOwnerId => chatOwnerID;

    protected override bool HasMoreHistory => allData.FriendChatHasMoreHistory;

    [Spare]
    public PlayerInfo? GetChectOwner() => chatOwner;

    /// <summary>Opens the chat with a friend, or says that chats are switched off.</summary>
    public static async Task Show(PlayerInfo friend)
    {
        // Only an explicit false blocks the chat. When the fetch gives null, the pattern doesn't
        // match and the popup opens.
        if (await ServiceLocator.Get<AllData>().FetchGameInfo(showLoading: false) is { chat_available: false })
            Toast.Plain("common.chat_currently_disabled");
        else if (ClientCoordinator.Instance is { } coordinator)
            (await coordinator.OpenPopup<ChatFriendPopup>())?.LoadData(friend);
    }

    public void LoadData(PlayerInfo friend)
    {
        // Only the friends list knows who is there; a record that was looked up always says offline.
        friend = allData.Friends.FriendOf(friend.UserId) ?? friend;
        // Has to come before the two fields below change, because it signs off with the id of the
        // previous friend.
        StopListening();
        chatOwner = friend;
        chatOwnerID = friend.UserId ?? "";
        allData.SetActiveFriendChat(chatOwnerID);
        allData.ResetFriendCursor(chatOwnerID);
        allData.AddPresenceChangedListener(OnFriendPresenceChanged);
        infoHeader.Initialize(friend);
        // Comes last, because the first page is fetched with the id and the cursor set above. A
        // page still under way for the previous friend is dropped, as LoadAnew raises the count of
        // loadings.
        LoadAnew();
    }

    /// <summary>The line is back: it joins its channel again and shows what was written meanwhile. The draft stays.</summary>
    public void Resume()
    {
        if (allData.Friends.FriendOf(chatOwnerID) is { } friend)
            LoadData(friend);
        else
            ClosePopup();
    }

    /// <summary>The friendship may have been ended on another device of the player, where nothing tells this one.</summary>
    protected override async Task CatchUp()
    {
        if (chatOwner is null || !await Await(allData.Friends.HasLost(chatOwnerID)))
            return;
        TextCautionNotif.instance?.Show(LocalizationManager.GetFormatted("profile.was_removed_from_friends_list", RichText.Name(chatOwner.playerName ?? "")), 1);
        ClosePopup();
    }

    protected override Task<List<ChatMessageDto>?> FetchPage() => allData.LoadFriendChatHistory(chatOwnerID);

    /// <summary>
    /// ShowFirstPage calls this once the bubbles are in place, so that NewestOfOthers can find one.
    /// If the friend has written nothing that is shown, null is passed.
    /// </summary>
    protected override void MarkAsRead() => allData.MarkFriendMessagesAsReadWithMessage(chatOwnerID, NewestOfOthers?.Content);

    public override void OnClose()
    {
        base.OnClose();
        allData.ResetFriendCursor(chatOwnerID);
        StopListening();
        // What was never shown gets its unread mark back.
        if (!isHistoryShown)
            Run(() => allData.RefreshFriendLastMessage(chatOwnerID));
        ClientCoordinator.Shown<FriendPanel>()?.RefreshFriendCard(chatOwnerID);
    }

    protected override void OnDestroyed()
    {
        // Covers a popup that is destroyed without having been closed. After OnClose it signs off
        // a second time, since chatOwner is still set.
        base.OnDestroyed();
        StopListening();
    }

    void StopListening()
    {
        if (chatOwner is null)
            return;
        allData.ClearActiveFriendChat(chatOwnerID);
        allData.RemovePresenceChangedListener(OnFriendPresenceChanged);
    }

    /// <summary>The channel's own ids decide where there are any: the others are written by the sender.</summary>
    public bool BelongsToThisChat(ChatMessageDto message) => chatOwnerID != "" && !message.IsGroupMessage && (string.IsNullOrEmpty(message.userId1)
        ? message.recipientUserId == chatOwnerID || message.purchaserUserId == chatOwnerID
        : message.userId1 == chatOwnerID || message.userId2 == chatOwnerID);

    [Spare]
    public void PresentServerMessage(ChatMessageDto message) => ServerMessageRecieved(message);

    protected override void ServerMessageRecieved(ChatMessageDto message)
    {
        if (!BelongsToThisChat(message))
            return;
        // Deletions and edits are tried first, then gifts, which the first call leaves alone; what
        // is still in view after that gets no second bubble. A message without an id matches none
        // of the three and is added as new.
        if (!TryReplaceExistingMessage(message) && !TryRefreshFriendGiftMessage(message) && !HasMessageInView(message.id))
            PresentNewMessage(message);
        // Before the first page is shown nothing is marked here: ShowFirstPage does it then, or
        // OnClose restores the unread mark.
        if (isHistoryShown && !message.deletedMessage)
            allData.MarkFriendMessagesAsReadWithMessage(chatOwnerID, FriendDirectMessagePreview.GetPreview(message));
    }

    protected override Task<bool> SendChat(string text, bool stickerMessage) =>
        allData.SendFriendChatMessage(new ChatMessageDto { Content = text, stickerMassage = stickerMessage }, chatOwnerID);

    protected override void ConfigureChatMessageHandlers(ChatMessage bubble, ChatMessageDto message, ChatObjectKind kind)
    {
        base.ConfigureChatMessageHandlers(bubble, message, kind);
        bubble.ConfigureRemoveButton(CanDeleteMessage(message, kind) ? () => Run(() => ConfirmDeleteMessageAsync(message)) : null);
    }

    /// <summary>
    /// Gifts are left out even when they are the player's own, as their kind is FriendGiftRight. A
    /// message without an id can't be named in a deletion.
    /// </summary>
    public bool CanDeleteMessage(ChatMessageDto message, ChatObjectKind kind) =>
        message is { deletedMessage: false, id.Length: > 0 } && IsOwnMessage(message) && kind is ChatObjectKind.Right or ChatObjectKind.StickerRight;

    public static ChatObjectKind GetDeleteKind(ChatMessageDto message) => message.stickerMassage ? ChatObjectKind.StickerRight : ChatObjectKind.Right;

    public async Task ConfirmDeleteMessageAsync(ChatMessageDto message)
    {
        // GetDeleteKind gives one of the two kinds that pass, so what is tested here is the
        // deleted mark, the id and the sender.
        if (!CanDeleteMessage(message, GetDeleteKind(message)))
            return;
        if (ClientCoordinator.Instance is not { } coordinator || await coordinator.OpenPopup<ConfirmationPopup>() is not { } question)
            return;
        question.Initialize(LocalizationManager.Get("chat.sure_want_delete_this_message"), () => Run(() => Delete(message)));
        question.Warn("chat.delete", "chat.keep");
    }

    async Task Delete(ChatMessageDto message)
    {
        // Settled before the wait, during which messages may arrive or go. With bubbles a, b, c it
        // is true for c and false for b.
        var isNewest = gameChatMessages.LastOrDefault()?.MessageId == message.id;
        // Plainly awaited: a failure is told also when the chat has closed.
        if (!await allData.DeleteFriendChatMessage(Wire.Read<ChatMessageDto>(Wire.Write(message))!, chatOwnerID, isNewest))
            Toast.Error("chat.couldn_t_delete_message");
        else if (!IsDestroyed)
            TryRemoveDeletedMessageBubble(message.id);
    }

    void OnFriendPresenceChanged(string userId, bool isOnline, bool isInGame)
    {
        if (userId == chatOwnerID)
            infoHeader.UpdatePresence(isOnline, isInGame);
    }

    /// <summary>Gives the seconds until the next step of the celebration.</summary>
    public double PlayFriendGiftFireworks()
    {
        // The three bursts start after 0, 0.3 and 0.6 seconds.
        foreach (var (index, firework) in fireworkParticles.Index())
            firework.Play().After(index * 0.3);
        AudioManager.Play(FireworkAudioKey);
        // A sound of 5 seconds gives 3.2, so the next step begins while the echo still fades.
        return AudioManager.GetAudioLength(FireworkAudioKey) - FireworkEcho;
    }

    static Particles Firework(float across, float down) => new(ParticleKind.Burst) { Count = 60, ParticleSize = 56, Place = Place.Anchored(across, down, 700, 700) };
}

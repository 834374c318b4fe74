/*
 * Shows a friend's gift as a chat bubble and runs its acceptance. SendMessage makes the hearts and
 * draws the first state, so it has to come before RefreshVisuals. After that the state changes in
 * two ways: ApplyUpdateFromDto brings the server's word, and Accept writes the outcome of the
 * player's own request into the same record. Both can report one acceptance, so isAccepting and
 * isReceiverEffectPending hold the celebration back until the reward popup has closed.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>A gift in the chat, for the giver and for the one who may accept it. This file holds its state and the accepting.</summary>
public sealed partial class ChatMessageFriendGift : ChatMessage
{
    const string Bought = "bought", BoughtAndReceived = "bought_and_received";
    const float HeartSize = 210;

    /// <summary>Without a button the texts stand lower.</summary>
    static readonly Vector2 titleDrop = new(0, 15), descriptionDrop = new(0, 35);

    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly TextPrefab titleText = new(fontSize: 42) { Color = Color.White, Weight = Weight.Bold, Place = Place.Top(64, y: 8) };
    readonly TextPrefab descriptionText = new(fontSize: 34) { Color = Color.White, Place = Place.Top(54, y: 70) };
    readonly Button receiveThankButton = new("chat.accept_and_thank", Tone.White, size: ButtonSize.Small) { Name = "Accept", Place = Place.BottomStart(340, 88) };
    readonly Node heartHolderObject = new() { Place = Place.End(HeartSize, topAndBottom: 10) };
    /// <summary>
    /// Null until SendMessage, because their colours depend on the kind in the record.
    /// </summary>
    GiftHeart halfHeart = null!, fullHeart = null!;
    /// <summary>
    /// The first goes up before the request and comes down on a refusal. The second means that the
    /// gift is known to be accepted but its celebration is still owed.
    /// </summary>
    bool isAccepting, isReceiverEffectPending;

    public ChatMessageFriendGift(bool isOwn) : base(isOwn)
    {
        LightenLabels();
        chatText.Active = false;
        contentHolder.Width = 780;
        contentHolder.Padding = new Edges(36, 24, 36, 14);
        receiveThankButton.PressedAsync = Accept;
        var words = new Node { Place = Place.Fill(0, 0, HeartSize + 20, 0), Children = [titleText, descriptionText, receiveThankButton] };
        contentHolder.Insert(chatText.SiblingIndex, new Node { Height = HeartSize + 20, Children = [words, heartHolderObject] });
    }

    /// <summary>
    /// Puts an empty record in place when there is none, so that what Accept writes here stays in
    /// the record.
    /// </summary>
    ChatMessageDto Gift => Record ??= new();

    bool IsSender => IsViewer(Gift.purchaserUserId) || IsViewer(Gift.SenderId);

    bool IsReceived => IsGiftReceived(Gift);

    /// <summary>
    /// The button needs all three: rewards still pending, the state "bought", and the viewer as the
    /// recipient.
    /// </summary>
    bool CanAccept => Gift is { rewardsPending: true, giftState: Bought } && IsViewer(Gift.recipientUserId);

    /// <summary>
    /// Either sign is enough: a gift in the state "bought" with no rewards pending counts as
    /// received too.
    /// </summary>
    public static bool IsGiftReceived(ChatMessageDto gift) => gift.giftState == BoughtAndReceived || !gift.rewardsPending;

    /// <summary>
    /// An empty id matches nobody, and neither does any id while the player isn't loaded.
    /// </summary>
    bool IsViewer(string? userId) => !string.IsNullOrEmpty(userId) && userId == allData.thisPlayer?.UserId;

    public override void SendMessage(string text, string? name, PlayerInfo? info, GamePlayerInfo? seat)
    {
        var kind = Gift.friendGiftKind;
        contentHolder.Paper = GiftHeart.PaperOf(kind);
        halfHeart = new(kind, GiftHeart.Part.Half) { Name = "HalfHeart" };
        fullHeart = new(kind, GiftHeart.Part.Full) { Name = "FullHeart" };
        heartHolderObject.DestroyChildren();
        heartHolderObject.Add(new GiftHeart(kind, GiftHeart.Part.Placeholder), halfHeart, fullHeart);
        if (IsSender || IsReceived)
        {
            titleText.Offset = titleDrop;
            descriptionText.Offset = descriptionDrop;
        }
        ShowName(name);
        RefreshVisuals();
        // A waiting gift plays its intro for either side. One already received starts the accept
        // sequence for the giver, while the recipient just sees the finished state.
        if (!IsReceived)
            Play(Intro);
        else if (IsSender)
            TryAcceptSequence();
    }

    /// <summary>The giver celebrates at once; the recipient after the chest.</summary>
    public override void ApplyUpdateFromDto(ChatMessageDto updated)
    {
        // Read before the base call, because the step from waiting to received can't be told
        // afterwards.
        var wasReceived = IsReceived;
        base.ApplyUpdateFromDto(updated);
        if (wasReceived || !IsReceived)
        {
            // RefreshVisuals sets the scales and the full heart outright, which would spoil a
            // running animation or give away one still owed.
            if (!isReceiverEffectPending && playing is not { IsRunning: true })
                RefreshVisuals();
        }
        else if (isAccepting)
        {
            // The player's own request is still under way and the chest comes first, so the effect
            // is only noted here. OnRewardPopupClosedAfterAccept plays it.
            isReceiverEffectPending = true;
        }
        else
        {
            TryAcceptSequence();
            // Accepted by a call whose answer was lost, or on another device.
            if (!IsSender)
                allData.RereadPlayer();
        }
    }

    /// <summary>
    /// Derives texts, full heart and button from the record, and puts back the offset and scales
    /// that an animation may have changed.
    /// </summary>
    void RefreshVisuals()
    {
        titleText.SetText(FriendGiftText.BuildGiftTitle(IsSender, IsReceived));
        WriteDescription(FriendGiftText.BuildGiftDescription(Gift));
        fullHeart.Active = IsReceived;
        receiveThankButton.Active = CanAccept;
        receiveThankButton.Offset = default;
        heartHolderObject.Scale = halfHeart.Scale = fullHeart.Scale = Vector2.One;
    }

    void WriteDescription(string text) => descriptionText.SetText(RichText.Escape(text));

    /// <summary>Plainly awaited: what has been paid is shown also when the chat has closed.</summary>
    async Task Accept()
    {
        if (Gift.id is not { Length: > 0 } id || IsReceived)
            return;
        // Has to be taken before the request, since the chest is given the progress from before
        // the reward.
        var before = AllData.SnapshotPlayerProgress(await allData.GetThisPlayerData());
        isAccepting = true;
        var reply = await allData.ReceivedPlayerGift(id);
        if (reply is not { success: true })
        {
            isAccepting = false;
            if (reply?.error is { Length: > 0 } error)
                TextCautionNotif.instance?.Show(error);
            // An update may have marked the gift as received during the wait. Its effect is played
            // now; with nothing pending the call does nothing.
            OnRewardPopupClosedAfterAccept();
            return;
        }

        // The changed message comes ahead of the reply, unless the channel was lost.
        Gift.giftState = BoughtAndReceived;
        // With both fields set, IsReceived holds and CanAccept doesn't. An update that comes later
        // finds the gift already received and starts no second celebration.
        Gift.rewardsPending = false;
        isReceiverEffectPending = true;
        await allData.GetThisPlayerData(forceFetch: true);
        // What the server says it has granted goes first; the contents listed in the message stand
        // in when the reply names none.
        var lines = FriendGiftRewardFormatter.ToRewardDtos(reply.rewardGrantedToFriend ?? FriendGiftRewardFormatter.ToRewardAndCosts(Gift.friendGiftRewards));
        if (lines.Count > 0 && await RewardPopup.Open() is { } chest)
        {
            chest.SetupRewards(lines, skipCurrencyAnimation: true, snapshotBeforeRpc: before, onClose: OnRewardPopupClosedAfterAccept);
            return;
        }
        OnRewardPopupClosedAfterAccept();
        Toast.Plain("chat.thanks_claimed_gift");
    }

    /// <summary>
    /// Reached when the chest closes, when there is no chest, and after a refusal. The flag is
    /// lowered before the sequence starts, so a second call does nothing.
    /// </summary>
    void OnRewardPopupClosedAfterAccept()
    {
        if (!isReceiverEffectPending || IsDestroyed)
            return;
        isReceiverEffectPending = false;
        TryAcceptSequence();
    }
}

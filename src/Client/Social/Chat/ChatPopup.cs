using System.Globalization;
using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// What the chats with a friend and with the clan share. It fills the window: a header, the bubbles, and the field to write in.
/// This file holds the screen and the sending; <see cref="ChatFriendPopup"/> shows what a kind of chat adds.
/// </summary>
public abstract partial class ChatPopup : Popup
{
    /// <summary>So long after it has opened, it covers what lies behind it.</summary>
    public const double SlideSeconds = 0.25;

    protected readonly AllData allData = ServiceLocator.Get<AllData>();

    /// <summary>Holds the way back; a kind of chat adds whom it is with.</summary>
    protected readonly Row header = new() { Gap = 24, Padding = new Edges(28, 24) };

    /// <summary>Holds the header, and what a kind of chat shows above or below it.</summary>
    protected readonly Column headerBar = new();

    /// <summary>The room of the bubbles, for what floats above them.</summary>
    protected readonly Node listArea = new() { Grow = 1 };

    /// <summary>The sticker button, the field and the send button.</summary>
    protected readonly Row inputRow = new() { Gap = 16, Padding = new Edges(24, 22) };

    protected readonly SubmitField chatInputField = new() { MaxLength = TextRules.MaxMessageLength };

    /// <summary>The friend's user id, or the clan's id.</summary>
    protected string chatOwnerID = "";

    protected bool isGroupMessage;

    /// <summary>Whether the bubbles of others show who wrote them.</summary>
    protected bool setName = true;

    readonly ChatStickerPopup chatStickerPopup;

    /// <summary>The lines that didn't reach the server and stand at the beginning of the field again, by the order in which they were sent.</summary>
    readonly SortedList<int, string> returned = [];

    int sent;

    public override bool ClosesWithoutAnswer => false;

    internal override bool OutlivesBreak(bool isSamePlayer) => isSamePlayer;

    protected ChatPopup()
    {
        Blocks = true;
        closeButton = headerBar.Add(header).Add(new BackButton());
        chatStickerPopup = new ChatStickerPopup(this);
        chatInputField.Placeholder.Text = LocalizationManager.Get("game.write_message");
        chatInputField.Submitted = SubmitDraft;
        var send = new IconButton("icon-send", Tone.Green, 104) { Name = "Send", Pressed = SubmitDraft };
        if (LocalizationManager.IsRightToLeft)
            send.Icon!.Scale = new Vector2(-1, 1);
        inputRow.Add(new IconButton("wink", Tone.White, 104) { Name = "Stickers", Pressed = chatStickerPopup.SlideIn }, new FieldFrame(chatInputField) { Grow = 1 }, send);

        moreButton.PressedAsync = LoadMoreMessages;
        chatMessagHolder.Add(moreRow).Add(moreButton);
        scrollRect.Add(chatMessagHolder);
        scrollRect.Scrolled += OnScrollValueChanged;
        goToBottomButton.Pressed = GoToBottom;
        goToBottomButton.Add(goToBottomText);
        listArea.Add(scrollRect, nothingYet, goToBottomButton);
        Add(new Background(Background.Home), new Column { Children = [new Bar(headerBar), listArea, new Bar(inputRow)] }, chatStickerPopup);
    }

    protected PlayerInfo? thisPlayer => allData.thisPlayer;

    protected override void OnCreated()
    {
        base.OnCreated();
        NakamaEvent<ChatMessageDto>.Subscribe(ServerMessageRecieved);
    }

    protected override void OnDestroyed() => NakamaEvent<ChatMessageDto>.Unsubscribe(ServerMessageRecieved);

    public override void OnOpen()
    {
        base.OnOpen();
        SeeAll();
        GoToBottom();
        chatInputField.Focus();
    }

    protected override void PlayOpenAnimation()
    {
        Offset = new(RightToLeft ? -Host.CanvasWidth : Host.CanvasWidth, 0);
        this.MoveTo(default, SlideSeconds, Ease.OutCubic).OnRealTime();
    }

    /// <summary>Everywhere: what it will cover in a moment takes no press any more.</summary>
    protected override bool Covers(Vector2 point) => true;

    /// <summary>The member of that id, as far as the clan's chat knows them.</summary>
    public virtual PlayerInfo? FindGroupMember(string? userId) => null;

    /// <summary>The player's own role in the clan's chat.</summary>
    public virtual MemberStatus GetViewerGroupMemberStatus() => MemberStatus.None;

    /// <summary>Hears every message of every chat.</summary>
    protected abstract void ServerMessageRecieved(ChatMessageDto message);

    /// <summary>False when it did not reach the server. The bubble is added when the channel delivers the message.</summary>
    protected abstract Task<bool> SendChat(string text, bool stickerMessage);

    protected Task EnsureThisPlayerLoadedAsync() => Await(allData.GetThisPlayerData());

    public void OnSubmitChat(string text)
    {
        if (string.IsNullOrWhiteSpace(text))
        {
            Log.Error(nameof(ChatPopup), "text is null");
            return;
        }
        var length = LengthOfMessageIn(text);
        var rest = text[length..].TrimStart();
        ClearInputField();
        chatInputField.Write(rest, caret: rest.Length);
        Send(text[..length], isSticker: false);
    }

    /// <summary>How much of a text one message takes: up to a space, or else up to a whole letter. Lines that a break gave back can be too long together.</summary>
    static int LengthOfMessageIn(string text)
    {
        if (text.Length <= TextRules.MaxMessageLength)
            return text.Length;
        var length = text.LastIndexOf(' ', TextRules.MaxMessageLength);
        if (length > 0 && !string.IsNullOrWhiteSpace(text[..length]))
            return length;
        for (var end = 0; end <= TextRules.MaxMessageLength; end += StringInfo.GetNextTextElementLength(text, end))
            length = end;
        return length;
    }

    public void ClearInputField()
    {
        returned.Clear();
        chatInputField.Write("");
    }

    public void OnSubmitSticker(int packID, int stickerID)
    {
        Send(Wire.Write(new StickerData(packID, stickerID)), isSticker: true);
        chatInputField.Focus();
    }

    void SubmitDraft()
    {
        if (!string.IsNullOrWhiteSpace(chatInputField.Text))
            OnSubmitChat(chatInputField.Text);
        chatInputField.Focus();
    }

    void Send(string content, bool isSticker) => Run(async () =>
    {
        var place = sent++;
        ScrollToBottomSmooth();
        // Plainly awaited: a failure is told also when the chat has closed.
        if (await SendChat(content, isSticker))
            return;
        if (!isSticker && !IsDestroyed)
            TakeBack(content, place);
        allData.DoubtPlayer();
        await Toast.BanOr("chat.message_not_sent");
    });

    /// <summary>Puts a line back into the field: behind those that were sent before it, and before what was written since.</summary>
    void TakeBack(string line, int place)
    {
        var draft = chatInputField.Text;
        var before = string.Join(' ', returned.Values);
        if (draft.StartsWith(before, StringComparison.Ordinal))
            draft = draft[before.Length..].TrimStart();
        else
            returned.Clear();
        var behindCaret = chatInputField.Text.Length - chatInputField.Selection.End;
        returned[place] = line;
        var text = string.Join(' ', [.. returned.Values, .. draft == "" ? [] : new[] { draft }]);
        chatInputField.Write(text, caret: text.Length - Math.Min(behindCaret, draft.Length));
    }

    sealed class Bar : Stack
    {
        public Bar(Node content) => Add(content);

        protected override void Draw(Painter painter) => painter.Fill(Area, new Brush(Look.Night, Look.DeepNight));
    }
}

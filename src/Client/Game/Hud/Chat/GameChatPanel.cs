/*
 * Collects the messages of a match in a scrolling column and tracks which have been seen. A draft
 * goes from the field through SubmitDraft to SendChat, which a derived panel may replace; messages
 * to show come in through RecieveMessage and end in AddMessage. Opening marks everything as
 * watched, and UpdateNotifState derives the dots on the buttons from IsOpen and the watched flags,
 * so it must run after either changes.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>What the players of a match write to each other. It keeps every message until the match is left.</summary>
public class GameChatPanel : GameUIPopup
{
    readonly SubmitField chatInputField = new() { MaxLength = TextRules.MaxMessageLength };
    readonly Column chatMessagHolder = new() { Gap = 18 };
    readonly EmptyState silence = new("speech", "game.no_messages") { Floats = true };
    readonly ScrollView scrollRect;
    readonly List<ChatMessage> gameChatMessages = [];

    public GameChatPanel()
    {
        chatInputField.Placeholder.Text = LocalizationManager.Get("game.write_message");
        chatInputField.Submitted = SubmitDraft;
        scrollRect = new ScrollView { Height = 900, Padding = new Edges(8, 12), Children = [chatMessagHolder] };
        var send = new IconButton("icon-send", Tone.Green, 104) { Name = "Send", Pressed = SubmitDraft };
        // The arrow is mirrored to point along the reading direction.
        if (LocalizationManager.IsRightToLeft)
            send.Icon!.Scale = new Vector2(-1, 1);
        var sheet = new Sheet("game.chat", Look.Blue, "speech")
        {
            Width = 960,
            Children = [scrollRect, silence, new Row { Gap = 16, Children = [new FieldFrame(chatInputField) { Grow = 1 }, send] }],
        };
        closeButton = sheet.AddCloseButton();
        Body = sheet;
    }

    /// <summary>The dot on the button that opens this panel, where that is not the one beside the board.</summary>
    public Badge? notifeObject;

    /// <summary>
    /// The messages live in this panel's own nodes and list, so it has to outlast being closed.
    /// </summary>
    public override bool KeepCachedWhenClosed => true;

    public override void Open()
    {
        base.Open();
        // While the panel is open the dot is dark anyway; without this mark, the old messages
        // would light it again on closing.
        SeeAll();
        UpdateNotifState();
        GoToBottom();
        chatInputField.Focus();
        // Whoever writes long forgets that the match waits for them.
        if (GameManager.Instance?.thisPlayer is { IsAwaited: true } writer)
            TurnCall.Show(writer);
        // Runs beside the open panel, so the person can read and type before the answer is there.
        if (GameManager.Instance is { isOnline: true })
            Run(CloseIfSwitchedOff);
    }

    /// <summary>The operator can switch the chat off while a match runs. Without an answer it stays open.</summary>
    async Task CloseIfSwitchedOff()
    {
        if (await ServiceLocator.Get<AllData>().FetchGameInfo(forceFetch: false, showLoading: false) is not { chat_available: false })
            return;
        Close();
        TextCautionNotif.instance?.Show(LocalizationManager.Get("common.chat_currently_disabled"));
    }

    public override void Close()
    {
        base.Close();
        // Comes after the base call because the dot depends on IsOpen. What arrived while the
        // panel was open is watched already and does not light it.
        UpdateNotifState();
    }

    /// <summary>While the line is lost, nobody would get what is written. It stays in the field.</summary>
    static bool IsHeard => GameManager.Instance is { isOnline: false }
        || (ServiceLocator.Get<ServerHandler>().IsConnected && GameManager.Instance?.thisPlayer is not { ThisPlayerIsConnected: false });

    void SubmitDraft()
    {
        // Focus returns to the field even if nothing is sent, so typing can go on after a tap on
        // the send button.
        chatInputField.Focus();
        var text = chatInputField.Text;
        if (string.IsNullOrWhiteSpace(text))
            return;
        if (!IsHeard)
        {
            ServiceLocator.Get<NetworkGameManager>().NotifyLocalSendWhileDisconnected(OpCodes.SendChatMessage);
            return;
        }

        // Emptied only once the text has passed both checks; a blank or unheard draft is left as
        // it was. The text was copied before, so SendChat still has it.
        chatInputField.Write("");
        SendChat(text);
    }

    protected virtual void SendChat(string text) => GameManager.Instance?.thisPlayer?.SendChatMessage(text);

    public void RecieveMessage(string text, bool isThisPlayer, GamePlayerInfo playerConfig) =>
        AddMessage(text, playerConfig.playerInfo.playerName ?? "", playerConfig.playerInfo, playerConfig, isThisPlayer);

    protected void AddMessage(string text, string name, PlayerInfo? info, GamePlayerInfo? seat, bool isThisPlayer)
    {
        var message = chatMessagHolder.Add(new ChatMessage(isThisPlayer) { showProfile = false });
        message.SendMessage(text, name, info, seat);
        gameChatMessages.Add(message);
        silence.Active = false;
        message.Scale = new Vector2(0.8f);
        message.ScaleTo(1, 0.2, Ease.OutBack);
        // Own messages count as seen, even with the panel closed. This has to be set before the
        // dot is worked out: a message from another player with the panel closed stays unwatched
        // and lights it.
        message.isWatched = isThisPlayer || IsOpen;
        UpdateNotifState();
        GoToBottom();
    }

    void SeeAll()
    {
        foreach (var message in gameChatMessages)
            message.isWatched = true;
    }

    [Spare]
    public void ClearAll()
    {
        chatMessagHolder.DestroyChildren();
        gameChatMessages.Clear();
        silence.Active = true;
        UpdateNotifState();
    }

    void UpdateNotifState()
    {
        // One unwatched message is enough. Both the optional badge and the button in the match,
        // where they exist, get the same answer.
        var hasNews = !IsOpen && gameChatMessages.Exists(message => !message.isWatched);
        notifeObject.Live()?.Active = hasNews;
        GameChatOpenButton.Instance?.SetNotifVisible(hasNews);
    }

    void GoToBottom()
    {
        // A hidden panel is not scrolled; Open goes to the bottom itself.
        if (ActiveInTree)
            scrollRect.Share = 1;
    }
}

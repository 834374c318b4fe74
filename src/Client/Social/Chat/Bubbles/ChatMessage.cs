namespace Brelta.Client;

/// <summary>One message of a chat. The player's own stand on the right, whatever the language, those of others on the left.</summary>
public class ChatMessage : Row
{
    const float AvatarSize = 84;

    public readonly ChatBubble contentHolder = new();

    /// <summary>It has been read.</summary>
    public bool isWatched;

    /// <summary>A press offers the sender's profile beside the report; otherwise it leads straight to the report.</summary>
    public bool showProfile = true;

    protected readonly bool isOwn;
    protected readonly TextPrefab chatName = new(fontSize: Look.Small) { Weight = Weight.Bold, Color = Look.DarkBlue, MaxLines = 1 };
    protected readonly TextPrefab chatRole = new(fontSize: Look.Small) { Color = Look.SoftInk, Active = false };
    protected readonly TextPrefab chatText = new(fontSize: 36) { Wrap = true };
    protected readonly TextPrefab timeText = new(fontSize: Look.Small) { Color = Look.SoftInk, Active = false };
    readonly Row nameRow = new() { Gap = 14, Active = false };
    GameAvatarHolder? avatarHolder;
    Node? removeMessageButton;

    public ChatMessage(bool isOwn)
    {
        this.isOwn = isOwn;
        Direction = Direction.LeftToRight;
        Gap = 14;
        Across = Align.End;
        Along = isOwn ? Align.End : Align.Start;
        Padding = isOwn ? new Edges(120, 0, 0, 0) : new Edges(0, 0, 90, 0);
        nameRow.Add(chatName, chatRole);
        contentHolder.Paper = isOwn ? ChatBubble.Own : Color.White;
        contentHolder.Add(nameRow, chatText, new Row { Along = Align.End, Children = [timeText] });
        Add(contentHolder);
    }

    /// <summary>What it shows. Null in the chats of a match and a lobby, which keep no records.</summary>
    public ChatMessageDto? Record { get; set; }

    public ChatObjectKind? Kind { get; set; }

    public string? MessageId => Record?.id;

    /// <param name="name">Shown above the messages of others; null leaves that row out.</param>
    /// <param name="info">Whose avatar is shown where nobody has a seat.</param>
    /// <param name="seat">The seat of the sender, which colours the name.</param>
    public virtual void SendMessage(string text, string? name, PlayerInfo? info, GamePlayerInfo? seat)
    {
        chatText.SetPlayerText(TextFilter.Clean(text));
        ShowName(name);
        OfferOptions(Record?.SenderId ?? info?.UserId, text);
        if (seat is not null)
            chatName.Color = LogManager.GetColor(seat.playerColorType);
        if (isOwn || (seat ?? (object?)info) is null)
            return;
        avatarHolder ??= Insert(0, new GameAvatarHolder(AvatarSize));
        if (seat is not null)
            avatarHolder.SetInfo(seat);
        else
            avatarHolder.SetInfo(info!);
    }

    /// <summary>Called when its message has changed, to follow in place.</summary>
    public virtual void ApplyUpdateFromDto(ChatMessageDto updated) => Record = updated;

    /// <param name="time">In UTC.</param>
    public void SetTimestamp(DateTime time)
    {
        timeText.Active = time != default;
        timeText.SetText(TimeAgoFormatter.GetTimeAgoText(DateTime.SpecifyKind(time, DateTimeKind.Utc)));
    }

    public void ApplyChatRole(bool isGroupChat, PlayerInfo? sender)
    {
        chatRole.Active = isGroupChat && sender is not null;
        if (sender is not null)
            chatRole.SetText(MemberStatusLabels.StatusLine(sender.memberStatus));
    }

    /// <param name="delete">Null hides the button.</param>
    public void ConfigureRemoveButton(Action? delete)
    {
        removeMessageButton?.Destroy();
        removeMessageButton = delete is null ? null : Insert(0, new Node { Name = "Remove", Width = 64, Height = 64, Pressed = delete });
        removeMessageButton?.Add(new Image("icon-delete") { Place = Place.Fill(10), Tint = Color.White.Fade(0.5f) });
    }

    public void ResetRemoveButton() => ConfigureRemoveButton(null);

    public void DestroyChat()
    {
        Log.Info(nameof(ChatMessage), "destroyin chat");
        Destroy();
    }

    protected void ShowName(string? name)
    {
        nameRow.Active = !isOwn && name is not null;
        chatName.SetPlayerText(name);
    }

    /// <param name="text">As it was written: a report has to show the insult.</param>
    protected void OfferOptions(string? senderId, string text) => contentHolder.Pressed = isOwn || string.IsNullOrEmpty(senderId)
        ? null
        : () => Run(() => showProfile ? ChatOptionPopup.Show(senderId, text) : ReportPopup.ShowForChat(senderId, text));

    /// <summary>Puts the bubble in the middle, for what nobody says to anybody.</summary>
    protected void Center() => (Along, Padding) = (Align.Center, new Edges(40, 4));

    /// <summary>The small texts, for a dark ground.</summary>
    protected void LightenLabels()
    {
        chatName.Color = Color.White;
        chatRole.Color = Color.White.Fade(0.75f);
        timeText.Color = Color.White.Fade(0.75f);
    }
}

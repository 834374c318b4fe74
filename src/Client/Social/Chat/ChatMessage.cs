namespace Brelta.Client;

/// <summary>One message of a chat. The player's own stand on the right, whatever the language, those of others on the left.</summary>
public sealed class ChatMessage : Row
{
    const float AvatarSize = 84;

    readonly bool isOwn;
    readonly GameAvatarHolder avatarHolder = new(AvatarSize) { Width = AvatarSize, Height = AvatarSize };
    readonly TextPrefab chatName = new(fontSize: Look.Tiny) { Weight = Weight.Bold, MaxLines = 1 };
    readonly TextPrefab chatText = new(fontSize: 36) { Wrap = true };

    public ChatMessage(bool isOwn)
    {
        this.isOwn = isOwn;
        Direction = Direction.LeftToRight;
        Gap = 14;
        Across = Align.End;
        Along = isOwn ? Align.End : Align.Start;
        Padding = isOwn ? new Edges(120, 0, 0, 0) : new Edges(0, 0, 60, 0);
        if (!isOwn)
            Add(avatarHolder);
        Add(new Bubble(isOwn)
        {
            Direction = LocalizationManager.IsRightToLeft ? Direction.RightToLeft : Direction.LeftToRight,
            Children = [chatName, chatText],
        });
    }

    /// <summary>It has been read.</summary>
    public bool isWatched;

    /// <param name="name">Shown above the messages of others.</param>
    /// <param name="info">Whose avatar is shown where nobody has a seat yet.</param>
    /// <param name="seat">The seat of the sender, which colours the name.</param>
    public void SendMessage(string text, string name, PlayerInfo? info, GamePlayerInfo? seat)
    {
        chatText.SetPlayerText(LocalizationManager.NormalizeForDisplay(TextFilter.Clean(text)));
        chatName.SetPlayerText(name);
        chatName.Active = !isOwn;
        if (seat is not null)
            chatName.Color = LogManager.GetColor(seat.playerColorType);
        if (!isOwn && (seat ?? (info is null ? null : new GamePlayerInfo { playerInfo = info })) is { } sender)
            avatarHolder.SetInfo(sender);
    }

    sealed class Bubble : Column
    {
        readonly Color color;

        public Bubble(bool isOwn)
        {
            color = isOwn ? Color.Parse("#D3F2DF") : Color.White;
            Padding = new Edges(28, 12);
        }

        protected override void Draw(Painter painter)
        {
            painter.Shadow(Area.MovedBy(new(0, 4)), 32, 12, Look.Shadow.Fade(0.5f));
            painter.Fill(Area, color, 32);
        }

        protected override Rect DrawnArea => Area.Grown(16);
    }
}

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
        Gap = 14;
        Across = Align.End;
        var bubble = new Bubble(isOwn) { Children = [chatName, chatText] };
        var startsOnTheRight = LocalizationManager.IsRightToLeft;
        Along = isOwn == startsOnTheRight ? Align.Start : Align.End;
        if (isOwn)
            Add(bubble);
        else if (startsOnTheRight)
            Add(bubble, avatarHolder);
        else
            Add(avatarHolder, bubble);
    }

    /// <summary>It has been read.</summary>
    public bool isWatched;

    /// <param name="name">Shown above the messages of others.</param>
    /// <param name="info">Whose avatar is shown where nobody has a seat yet.</param>
    /// <param name="seat">The seat of the sender, which colours the name.</param>
    public void SendMessage(string text, string name, PlayerInfo? info, GamePlayerInfo? seat)
    {
        chatText.SetText(RichText.Escape(TextFilter.Clean(text)));
        chatName.SetText(RichText.Escape(name));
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
            var area = new Rect(0, 0, Size.X, Size.Y);
            painter.Shadow(area.MovedBy(new(0, 4)), 32, 12, Look.Shadow.Fade(0.5f));
            painter.Fill(area, color, 32);
        }

        protected override Rect DrawnArea => new Rect(0, 0, Size.X, Size.Y).Grown(16);
    }
}

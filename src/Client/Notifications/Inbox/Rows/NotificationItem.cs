namespace Brelta.Client;

/// <summary>A row of the inbox: the picture and the colour of its kind, a text, and below that its buttons.</summary>
public abstract class NotificationItem : Pressable
{
    const float FaceSize = 132;
    const float ButtonWidth = 250;

    public readonly TextPrefab text_holder = new(fontSize: 34) { Wrap = true, MaxLines = 3, MinFontSize = Look.Tiny, LineHeight = 1.4f };

    protected readonly AllData allData = ServiceLocator.Get<AllData>();

    readonly Color color;
    readonly Row line;
    readonly Row buttons = new() { Gap = 16, Along = Align.End, Active = false };

    /// <param name="sender">Takes the picture's place, which then stands small in the corner.</param>
    protected NotificationItem(string picture, Color color, PlayerInfo? sender = null)
    {
        this.color = color;
        var face = sender is null ? new Disc(picture, color) { Width = FaceSize, Height = FaceSize } : Portrait(sender, picture);
        line = Add(new Row { Gap = 26, Padding = new Edges(24, 22), Children = [face, new Column { Grow = 1, Gap = 14, Children = [text_holder, buttons] }] });
    }

    /// <summary>Called when the row has taken itself out of the list.</summary>
    public Action? Removed { get; set; }

    Node Portrait(PlayerInfo sender, string picture)
    {
        var face = new AvatarHolder(FaceSize);
        face.SetInfo(sender);
        face.Add(new Disc(picture, color) { Layer = 1, Place = Place.BottomEnd(64, 64, -12, -12) });
        return face;
    }

    protected void SetTextNaming(string key, PlayerInfo player) => text_holder.SetText(LocalizationManager.GetFormatted(key, RichText.Name(player.playerName ?? "")));

    protected Button AddButton(string key, Tone tone, Func<Task> pressed) => AddButton(new Button(key, tone, size: ButtonSize.Small) { Width = ButtonWidth }, pressed);

    protected Button AddButton(Button button, Func<Task> pressed)
    {
        buttons.Active = true;
        button.PressedAsync = pressed;
        return buttons.Add(button);
    }

    /// <summary>Makes the whole row the way into a popup.</summary>
    protected void Opens<T>(Action<T> fill) where T : Popup
    {
        line.Add(new Chevron(56, Look.SoftInk));
        PressedAsync = async () =>
        {
            if (ClientCoordinator.Instance is { } coordinator && await coordinator.OpenPopup<T>() is { } popup)
                fill(popup);
        };
    }

    /// <summary>Takes the item out of the inbox, on the server too: the matter is settled. The popup may have closed meanwhile.</summary>
    protected void Finish(InboxItem item, bool showLoading = true)
    {
        if (!string.IsNullOrEmpty(item.notifId))
            allData.DeleteNotification(item.notifId, showLoading);
        Remove();
    }

    protected void Remove()
    {
        if (IsDestroyed)
            return;
        Destroy();
        Removed?.Invoke();
    }

    /// <summary>The server's call ends any link between two players, so it is made only while the link is one of those meant.</summary>
    protected async Task DeclineOrDismiss(InboxItem item, PlayerInfo other, params FriendStatus[] meant)
    {
        var link = await Await(allData.Friends.GetFriendStatusOfUser(other.UserId));
        if (meant.Contains(link))
            await allData.DeclineFriend(other.UserId!, () => Finish(item));
        else
            Finish(item);
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, Color.Mix(color, Color.White, 0.45f), Look.CardRadius);
        painter.Fill(Area with { Height = Size.Y - 6 }, new Brush(Color.White, Color.Mix(color, Color.White, 0.88f)), Look.CardRadius);
    }

    sealed class Disc : Node
    {
        readonly Color color;
        readonly Picture picture;

        public Disc(string picture, Color color) => (this.picture, this.color) = (Host.Content.Picture(picture), color);

        protected override void Draw(Painter painter)
        {
            painter.Circle(Size / 2, Size.X / 2, color);
            painter.Circle(Size / 2, Size.X * 0.45f, Color.Mix(color, Color.White, 0.78f));
            painter.Picture(picture, Area.Grown(-Size.X * 0.18f));
        }
    }
}

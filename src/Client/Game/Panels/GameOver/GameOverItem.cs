/*
 * Lays out and fills one row of the standings. SetAsync sets the figures, the rank and the frame
 * at once, starts the friend lookup on the side and waits only for the avatar. The lookup may
 * later bring up the invite button, and a change among the friends can take it away again.
 * ShowRewards and UpdateLocalPlayerShadow can also be called later, when the rewards or the
 * outcome change.
 */
namespace Brelta.Client;

/// <summary>One player in the standings: place, name, what money was left, and what the place brings.</summary>
public sealed class GameOverItem : Node
{
    const float RowHeight = 146;

    readonly RankBadge rankBadge = new();
    readonly GameAvatarHolder avatarHolder = new(108);
    readonly Counter moneyText = new() { FontSize = Look.Small, Color = Look.SoftInk };
    readonly Figure coins = new("coin");
    readonly Figure cups = new("trophy");
    readonly IconButton inviteFriend = new("icon-account-plus", Tone.Blue, 88) { Active = false };
    readonly YouTag youTag = new() { Active = false };

    PlayerColorType colorTheme;
    Color? localFrame;
    string? stranger;

    public GameOverItem()
    {
        Height = RowHeight;
        avatarHolder.nameText.MaxLines = 1;
        var money = new Row { Gap = 8, Children = [new Image("banknote") { Width = 40, Height = 40 }, moneyText] };
        Add(new Row
        {
            Gap = 18,
            Padding = new Edges(20, 10, 22, 10),
            Children = [rankBadge, avatarHolder, new Column { Grow = 1, Gap = 0, Along = Align.Center, Children = [avatarHolder.nameText, money] }, inviteFriend, coins, cups],
        });
        Add(youTag);
    }

    public bool isLocalPlayerItem { get; private set; }

    static AllData Data => ServiceLocator.Get<AllData>();

    /// <summary>
    /// Listens only while the row is enabled; without the matching removal the friends' event would
    /// go on calling a row that has left the screen.
    /// </summary>
    protected override void OnEnabled() => Data.Friends.FriendsChanged += HideNeedlessInvite;

    protected override void OnDisabled() => Data.Friends.FriendsChanged -= HideNeedlessInvite;

    /// <summary>Ends when the row can be shown.</summary>
    public async Task SetAsync(Player seat, int coinReward, int cupReward, PlayerColorType seatColor, bool isThisPlayer, int rank)
    {
        // Has to come first: the frame and the friend lookup below both read isLocalPlayerItem.
        isLocalPlayerItem = youTag.Active = isThisPlayer;
        colorTheme = seatColor;
        moneyText.Value = seat.config.money;
        ShowRewards(coinReward, cupReward);
        rankBadge.Rank = rank;
        UpdateLocalPlayerShadow(isWinner: rank == 1);
        inviteFriend.Active = false;
        // Not awaited, so a slow answer about the friendship doesn't hold back the row.
        Run(() => ResolveInviteButtonAsync(seat.config.playerInfo));
        await avatarHolder.SetInfoAsync(seat.config, seatColor);
    }

    public void ShowRewards(int coinReward, int cupReward)
    {
        coins.Value = coinReward;
        cups.Value = cupReward;
        // Matches on this device bring nothing, and two zeros would only look like a loss.
        coins.Active = cups.Active = coinReward + cupReward > 0;
    }

    /// <summary>The own row has a frame: gold for a victory, red for a defeat.</summary>
    public void UpdateLocalPlayerShadow(bool isWinner)
    {
        // Null for the other players, which makes Draw leave out the frame; the tag's gold then
        // doesn't matter, as it is hidden.
        localFrame = !isLocalPlayerItem ? null
            : isWinner ? Look.Gold
            : Look.Red;
        youTag.Color = localFrame ?? Look.Gold;
        Redraw();
    }

    /// <summary>People whom the player doesn't know yet can become friends.</summary>
    async Task ResolveInviteButtonAsync(PlayerInfo player)
    {
        // There is nobody to invite on the player's own row, in a match that is neither online nor
        // passed off as such, or where the seat has no user id.
        if (isLocalPlayerItem || GameManager.Instance is not { IsOnlineOrFakeOnline: true } || player.UserId is not { } userId)
            return;
        if (Data.connectionState == ConnectionState.Offline)
            return;
        try
        {
            // Stays hidden if the lookup throws, because SetAsync has switched the button off
            // before and this assignment is then not reached.
            inviteFriend.Active = await Data.GetFriendStatusOfUser(userId) == FriendStatus.None;
            inviteFriend.PressedAsync = () => Invite(player, userId);
            stranger = userId;
        }
        catch (Exception error)
        {
            Log.Warning(nameof(GameOverItem), $"invite status failed: {error.Message}");
        }
    }

    /// <summary>They may also be asked from their profile, or ask by themselves.</summary>
    void HideNeedlessInvite()
    {
        // Only ever hides. A friendship that ends while the standings are open doesn't bring the
        // button back.
        if (Data.Friends.KnownStatusOf(stranger) != FriendStatus.None)
            inviteFriend.Active = false;
    }

    /// <summary>
    /// Leaves the button as it is after a success; it goes when FriendsChanged reports a status
    /// other than None.
    /// </summary>
    async Task Invite(PlayerInfo player, string userId)
    {
        var (success, error) = await Data.RequestFriend(player, userId);
        if (success)
            TextCautionNotif.instance?.ShowSuccess(LocalizationManager.Get("common.request_was_sent"));
        else
            TextCautionNotif.instance?.ShowError(error);
    }

    protected override void Draw(Painter painter)
    {
        painter.Shadow(Area.MovedBy(new(0, 8)), Look.CardRadius, 22, Look.Shadow);
        // Painted under the card and 8 larger on each side, so only a rim of it is seen.
        if (localFrame is { } frame)
            painter.Fill(Area.Grown(8), frame, Look.CardRadius + 8);
        painter.Fill(Area, new Brush(Color.White, Color.Mix(Color.White, Look.Of(colorTheme), 0.22f)), Look.CardRadius);
    }

    /// <summary>
    /// Has to hold the frame, 8 wide, and the shadow, which reaches about 8 + 22 = 30 downwards.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(32);

    /// <summary>An amount under its picture.</summary>
    sealed class Figure : Column
    {
        readonly Counter counter = new() { FontSize = 34, Weight = Weight.Bold, Color = Look.Price, Align = TextAlign.Center };

        public Figure(string picture)
        {
            Width = 96;
            Gap = 0;
            Along = Align.Center;
            Add(new Row { Along = Align.Center, Children = [new Image(picture) { Width = 52, Height = 52 }] }, counter);
        }

        /// <summary>
        /// 50 reads "+50" in full strength, 0 reads "0" and is faded. The faded one is seen only
        /// beside a figure that isn't zero, such as 20 coins and no cups, since ShowRewards hides
        /// both when their sum is zero.
        /// </summary>
        public long Value
        {
            set
            {
                counter.Value = value;
                counter.Prefix = value > 0 ? "+" : "";
                Alpha = value > 0 ? 1 : 0.35f;
            }
        }
    }
}

/*
 * Shows one seat of the auction ranking and plays its short motions. SetData and SetEmpty put a
 * seat in or take it out; both set Seat, from which Draw takes the tint, and so both end in
 * Redraw. Motions of the whole row share one name and go through Rest first, while the pulse runs
 * on bidValue alone, so a bid can pulse during a move.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>One seat in the auction panel: who it is and what it bids.</summary>
public sealed class AuctionParticipantRowView : Node
{
    /// <summary>
    /// Lets Rest end the row's own motions by name.
    /// </summary>
    const string RowMotion = "row";
    const double MoveSeconds = 0.25;

    readonly GameAvatarHolder avatarHolder = new(92);
    readonly TextPrefab playerName = new(fontSize: 36) { Grow = 1, MaxLines = 1, MinFontSize = Look.Tiny };
    readonly TextPrefab bidValue = new(fontSize: 46) { Weight = Weight.Bold, Color = Look.Price, Align = TextAlign.Center, Width = 116 };
    readonly YouTag youTag = new() { Place = Place.TopStart(84, 38, 96, -10), Color = Look.Gold };

    public AuctionParticipantRowView()
    {
        Height = 112;
        Add(new Row { Gap = 20, Padding = new Edges(14, 10, 24, 10), Children = [avatarHolder, playerName, new Image("banknote") { Width = 54, Height = 54 }, bidValue] });
        Add(youTag);
        SetEmpty();
    }

    /// <summary>The seat's colour; none for a place without a seat.</summary>
    public PlayerColorType Seat { get; private set; }

    public void SetData(AuctionParticipantViewData data)
    {
        Seat = data.Color;
        youTag.Active = data.IsLocalPlayer;
        playerName.Weight = data.IsLocalPlayer ? Weight.Bold : Weight.Normal;
        playerName.SetPlayerText(data.PlayerName);
        bidValue.SetText(LocalizationManager.FormatNumber(data.Bid));
        // The seat may be unknown here: then the bid stands beside an empty ring.
        if (GameManager.Instance?.playerList.ElementAtOrDefault(data.PlayerIndex) is { } seat)
            avatarHolder.SetInfo(seat.config);
        else
            avatarHolder.Clear();
        SetActive(!data.GaveUp);
        Redraw();
    }

    public void SetEmpty()
    {
        Seat = PlayerColorType.None;
        youTag.Active = false;
        playerName.SetText("");
        bidValue.SetText("0");
        avatarHolder.Clear();
        SetActive(false);
        Redraw();
    }

    /// <summary>
    /// Someone who gave up keeps name and bid in the row; only the grey and the avatar's 0.6 alpha
    /// tell them apart.
    /// </summary>
    void SetActive(bool isBidding)
    {
        Grey = !isBidding;
        avatarHolder.Alpha = isBidding ? 1 : 0.6f;
    }

    public void PulseMoneyIcon()
    {
        // A pulse cut short may leave the scale off 1, and the next punch would start from there.
        Host.Tweens.Kill(bidValue);
        bidValue.Scale = Vector2.One;
        bidValue.PunchScale(0.1f, 0.2, vibrato: 1, elasticity: 0.5f);
    }

    /// <summary>The row changed its place in the ranking.</summary>
    public void PlayReorderMove(bool movedUp)
    {
        Rest();
        this.PunchOffset(new Vector2(0, movedUp ? -2 : 2), MoveSeconds, vibrato: 10, elasticity: 0.7f).Named(RowMotion);
    }

    public void PlayGiveUpShake()
    {
        Rest();
        this.Shake(new Vector2(10, 0), MoveSeconds, vibrato: 20).Named(RowMotion);
    }

    /// <summary>
    /// Unlike Rest, also ends the pulse and restores both scales. With setEmpty false the seat and
    /// its bid stay.
    /// </summary>
    [Spare]
    public void ResetRow(bool setEmpty)
    {
        Rest();
        Host.Tweens.Kill(bidValue);
        Scale = bidValue.Scale = Vector2.One;
        if (setEmpty)
            SetEmpty();
    }

    /// <summary>
    /// Both motions shift Offset, so ending one midway without zeroing it would leave the row
    /// beside its place.
    /// </summary>
    void Rest()
    {
        Host.Tweens.Kill(this, RowMotion);
        Offset = Vector2.Zero;
    }

    protected override void Draw(Painter painter)
    {
        // White goes first, because the seat's colour is laid over it faded to 0.16.
        painter.Fill(Area, Color.White, Look.RowRadius);
        if (Seat != PlayerColorType.None)
            painter.Fill(Area, Look.Of(Seat).Fade(0.16f), Look.RowRadius);
    }
}

namespace Brelta.Client;

/// <summary>
/// A running auction: the tile, the clock, and what everybody bids. It is shown the same facts again and again, and plays
/// what has changed between one time and the next.
/// </summary>
public sealed partial class AuctionPanel : TilePopup
{
    const int Seats = 4;

    readonly TileSheet sheet = new();
    readonly FigureRow tilePrice = new("money-bag", "game.purchase_price") { Pale = true };
    readonly FigureRow ownMoney = new("banknote", "auction.your_money") { Pointed = true };
    readonly Image clockIcon = new("stopwatch") { Width = 70, Height = 70 };
    readonly TextPrefab timerText = new(fontSize: 64) { Weight = Weight.Bold, Width = 100 };
    readonly Image highestBidMoneyIcon = new("banknote") { Width = 70, Height = 70 };
    readonly TextPrefab highestBidText = new(fontSize: 64) { Weight = Weight.Bold, Color = Look.Price };
    readonly AuctionParticipantRowView[] participantRows = [.. Enumerable.Range(0, Seats).Select(_ => new AuctionParticipantRowView())];
    readonly SoldStamp soldStampImage = new();
    public readonly Button bidButton = new("auction.bid", Tone.Green, "raised-hand") { Grow = 1.4f };
    public readonly Button giveUpButton = new("auction.give_up", Tone.Grey) { Grow = 1 };

    Action? onBid;
    Action? onGiveUp;
    Action? onSold;
    string? bidDisabledReason;
    string? giveUpDisabledReason;

    /// <summary>Seconds for which the stamp is seen.</summary>
    public float soldCloseDelay = 0.7f;

    public AuctionPanel()
    {
        bidButton.Pressed = () => Press(bidDisabledReason, onBid);
        giveUpButton.Pressed = () => Press(giveUpDisabledReason, onGiveUp);
        var rows = new Column { Gap = 10 };
        foreach (var row in participantRows)
            rows.Add(row);
        sheet.Add(
            new Row { Gap = 16, Along = Align.Center, Children = [clockIcon, timerText, highestBidMoneyIcon, highestBidText] },
            tilePrice,
            rows,
            ownMoney,
            new Row { Gap = 24, Children = [giveUpButton, bidButton] },
            soldStampImage);
        Body = sheet;
    }

    /// <summary>Each bid costs more, and its clock leaves nobody the time to look.</summary>
    internal override bool TakesPressKeys => false;

    static void Press(string? reason, Action? act)
    {
        if (reason is not null)
            ErrorHandler.Instance?.TypeError(reason);
        else
            act?.Invoke();
    }

    public void ShowPanel(AuctionPanelData data, Action bid, Action giveUp)
    {
        onBid = bid;
        onGiveUp = giveUp;
        soldStampImage.Active = false;
        lastSecondShown = NoneYet;
        UpdateView(data);
        Open();
    }

    public void CloseAuction()
    {
        onBid = null;
        onGiveUp = null;
        if (IsOpen)
            Close();
    }

    /// <param name="delaySeconds">How long the stamp stays; below 0 for as long as the panel thinks fit.</param>
    public void PlaySoldStampThenClose(float delaySeconds, Action onComplete)
    {
        Host.Tweens.Kill(sheet.Picture!);
        sheet.Picture!.Scale = new(1);
        sheet.Picture.PunchScale(0.18f, 0.22, vibrato: 1, elasticity: 0.6f);
        soldStampImage.ComeDown();
        onSold = onComplete;
        After(delaySeconds < 0 ? soldCloseDelay : delaySeconds, CloseAuction, ClockKind.Real);
    }

    public override void Close()
    {
        base.Close();
        // Whoever closes it: the match goes on from here.
        var sold = onSold;
        onSold = null;
        sold?.Invoke();
    }
}

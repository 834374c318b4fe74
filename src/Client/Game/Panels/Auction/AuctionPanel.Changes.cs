/*
 * Shows each snapshot of the auction and lets motion and sound mark only what differs from the one
 * before. UpdateView hands the time, the highest bid and each participant to a Show method that
 * writes the value, compares it with the remembered one and keeps the new one for the next call.
 * Texts are therefore rewritten every time, while effects need a change. Effects that scale a node
 * go through Punch, which first brings the node to rest. ResetPanel empties the display and
 * forgets the remembered time, highest bid and participants.
 */
using System.Numerics;

namespace Brelta.Client;

// What is new since the last time is seen and heard, once.
public sealed partial class AuctionPanel
{
    /// <summary>
    /// Shown seconds are clamped to 0 or more, so -1 can't equal one of them, and the first time
    /// shown after a reset counts as new.
    /// </summary>
    const int NoneYet = -1;

    /// <summary>From here on each second is heard.</summary>
    const int LastSeconds = 4;

    const float clockPunchScale = 0.15f;
    const double clockPunchDuration = 0.15;

    /// <summary>
    /// Keyed by player and not by row, because a player's row can change between two calls; Row
    /// holds the old one for comparison.
    /// </summary>
    readonly Dictionary<int, (int Bid, bool GaveUp, int Row)> lastParticipantState = [];
    int lastSecondShown = NoneYet;
    int lastHighestBid = NoneYet;
    int? lastNextBid;

    public void UpdateView(AuctionPanelData data)
    {
        CurrentTile = data.Tile;
        sheet.Show(data.Tile, LocalizationManager.GetFormatted("auction.auction", data.TileName));
        tilePrice.Number = data.TilePrice;
        // Rounding up shows 4 for 3.2 seconds left, and 0 only once the time has run out; negative
        // time also becomes 0.
        ShowTime((int)Math.Ceiling(Math.Max(0, data.RemainingSeconds)));
        ShowHighestBid(data.HighestBid);
        for (var i = 0; i < participantRows.Length; i++)
        {
            if (i < data.Participants.Count)
                ShowParticipant(i, data.Participants[i]);
            else
                participantRows[i].SetEmpty();
        }

        ownMoney.Active = data.OwnMoney is not null;
        ownMoney.Number = data.OwnMoney ?? 0;
        // Whoever is just pressing it has read a lower price.
        if (data.NextBid > lastNextBid)
            Host.Input.CancelPress(bidButton);
        // A missing next bid keeps the last known price, so a rise across such a gap still cancels
        // the press. While nothing is remembered the comparison above is false.
        lastNextBid = data.NextBid ?? lastNextBid;
        bidButton.Label.SetText(data.NextBid is { } next ? LocalizationManager.GetFormatted("auction.bid_amount", next) : LocalizationManager.Get("auction.bid"));
        SetBidButtonState(data.CanBid, data.BidDisabledReason);
        SetGiveUpButtonState(data.CanGiveUp, data.GiveUpDisabledReason);
    }

    /// <summary>
    /// An enabled button must have no reason left: Press reports an error instead of bidding as
    /// long as one is set.
    /// </summary>
    void SetBidButtonState(bool enabled, string? reason) => (bidButton.Refused, bidDisabledReason) = (!enabled, enabled ? null : reason);

    void SetGiveUpButtonState(bool enabled, string? reason) => (giveUpButton.Refused, giveUpDisabledReason) = (!enabled, enabled ? null : reason);

    void ShowTime(int seconds)
    {
        timerText.SetText(LocalizationManager.FormatNumber(seconds));
        if (seconds == lastSecondShown)
            return;
        lastSecondShown = seconds;
        Punch(clockIcon, clockPunchScale, clockPunchDuration);
        if (seconds is >= 1 and <= LastSeconds)
            AudioManager.Play("Tik");
    }

    void ShowHighestBid(int bid)
    {
        highestBidText.SetText(LocalizationManager.FormatNumber(bid));
        // The first bid seen is only remembered, since there is nothing it could have risen from.
        if (lastHighestBid != NoneYet && bid > lastHighestBid)
        {
            Punch(highestBidText, 0.12f, 0.2);
            Punch(highestBidMoneyIcon, 0.12f, 0.2);
        }

        lastHighestBid = bid;
    }

    void ShowParticipant(int index, AuctionParticipantViewData participant)
    {
        var row = participantRows[index];
        row.SetData(participant);
        if (lastParticipantState.TryGetValue(participant.PlayerIndex, out var last))
        {
            if (participant.Bid > last.Bid)
            {
                AnimateBid(row);
                // Only the player who has just bid plays the move; those pushed aside simply
                // appear in their new rows. From row 2 to row 0 counts as up.
                if (index != last.Row)
                    row.PlayReorderMove(movedUp: index < last.Row);
            }

            if (participant.GaveUp && !last.GaveUp)
            {
                row.PlayGiveUpShake();
                AudioManager.Play("GiveUp");
            }
        }

        lastParticipantState[participant.PlayerIndex] = (participant.Bid, participant.GaveUp, index);
    }

    static void AnimateBid(AuctionParticipantRowView row)
    {
        Punch(row, 0.12f, 0.2);
        AudioManager.Play("Bid");
        row.PulseMoneyIcon();
    }

    /// <summary>Empties a panel that is kept, as if it had never seen an auction.</summary>
    [Spare]
    public void ResetPanel()
    {
        lastParticipantState.Clear();
        lastHighestBid = lastSecondShown = NoneYet;
        tilePrice.Value = "";
        highestBidText.SetText("");
        timerText.SetText(LocalizationManager.FormatNumber(0));
        foreach (var part in (Node[])[highestBidText, highestBidMoneyIcon, clockIcon])
            Rest(part);
        sheet.Picture!.Picture = null;
        soldStampImage.Active = false;
        foreach (var row in participantRows)
            row.ResetRow(setEmpty: true);
        SetBidButtonState(enabled: false, LocalizationManager.Get("auction.auction_over"));
        SetGiveUpButtonState(enabled: false, LocalizationManager.Get("auction.auction_over"));
    }

    static void Rest(Node part)
    {
        // The running tween has to go before the scale is set, or it would go on changing it. A
        // punch during a punch thus starts from full size, and the node can't grow step by step.
        Host.Tweens.Kill(part);
        part.Scale = Vector2.One;
    }

    static void Punch(Node part, float strength, double seconds)
    {
        Rest(part);
        part.PunchScale(strength, seconds, vibrato: 1, elasticity: 0.5f);
    }
}

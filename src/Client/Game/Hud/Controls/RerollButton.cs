/*
 * Combines the reroll button with a price tag and a bar that runs down while the offer stands.
 * ShowPrice picks gems or tickets for the tag, and RunWindow starts a FillEffect that drives the
 * bar and reports the end. The button does not show or hide itself: whoever starts or stops the
 * window also sets Active.
 */
namespace Brelta.Client;

/// <summary>Offers another roll of the die and shows what it costs and how long the offer stands.</summary>
public sealed class RerollButton : Button
{
    readonly TextPrefab rerollPriceText = PriceText();
    readonly TextPrefab rerollTicketCountText = PriceText();
    readonly ObjectsPack rerollPriceObject, rerollTicketObject;
    readonly ProgressBar timeLeft = new() { Floats = true, Place = Place.Bottom(12, sides: 34, y: 18), Rail = Color.White.Fade(0.25f), Color = Color.White };
    readonly FillEffect rerollFillEffect;

    public RerollButton() : base("game.roll_again", Tone.Blue, "die")
    {
        Width = 470;
        Active = false;
        var gem = PriceIcon("gem");
        var ticket = PriceIcon("ticket");
        // Picture and number are grouped so that they switch together; both pairs sit in the same
        // tag, and ShowPrice leaves one of them visible.
        rerollPriceObject = new ObjectsPack(gem, rerollPriceText);
        rerollTicketObject = new ObjectsPack(ticket, rerollTicketCountText);
        Add(new PriceTag(gem, rerollPriceText, ticket, rerollTicketCountText), timeLeft);
        // The effect reports the share that has passed, the bar shows what is left: at a share of
        // 0.25 it stands at 0.75.
        rerollFillEffect = Add(new FillEffect { Fill = share => timeLeft.Value = 1 - share, Duration = 3, playOnAwake = false });
    }

    static TextPrefab PriceText() => new(fontSize: 34) { Weight = Weight.Bold };

    static Image PriceIcon(string picture) => new(picture) { Width = 44, Height = 44 };

    public void ShowPrice(int price, int ticketCount)
    {
        rerollPriceText.SetText(price.ToString());
        rerollTicketCountText.SetText(ticketCount.ToString());
        // A ticket goes before gems. With 0 tickets the gem price is shown; with 1 or more, the
        // number of tickets held.
        rerollPriceObject.SetActive(ticketCount < 1);
        rerollTicketObject.SetActive(ticketCount > 0);
    }

    public void RunWindow(float seconds, Action onOver)
    {
        // Zero or a negative length keeps the Duration of the last window, or the initial 3 if
        // none was set.
        if (seconds > 0)
            rerollFillEffect.Duration = seconds;
        rerollFillEffect.PlayEffect(onComplete: onOver);
    }

    /// <summary>
    /// Ends the countdown when the offer is taken back.
    /// </summary>
    public void StopWindow() => rerollFillEffect.StopEffect();

    /// <summary>Hangs on the corner of the button.</summary>
    sealed class PriceTag : Row
    {
        public PriceTag(params ReadOnlySpan<Node> parts)
        {
            Floats = true;
            Gap = 8;
            Padding = new Edges(16, 4);
            Along = Align.Center;
            Place = Place.TopEnd(126, 62, -14, -24);
            foreach (var part in parts)
                Add(part);
        }

        protected override void Draw(Painter painter)
        {
            painter.Fill(Area.MovedBy(new(0, 4)), Look.Shadow, Size.Y / 2);
            painter.Fill(Area, Tone.White.Body, Size.Y / 2);
        }

        /// <summary>
        /// Leaves room for the shadow, which is drawn 4 below the tag.
        /// </summary>
        protected override Rect DrawnArea => Area.Grown(6);
    }
}

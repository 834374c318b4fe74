/*
 * Turns a deadline text into a row that counts down once a second. Start parses the text, shows or
 * hides the row by the outcome, and sets a timer that calls Refresh; Refresh works out the time
 * left from the clock anew each time and cancels the timer once nothing is left. Start can be
 * called again for another offer, as it cancels the earlier timer first.
 */
using System.Globalization;

namespace Brelta.Client;

/// <summary>Days, hours, minutes and seconds until an offer ends. Without a deadline it hides.</summary>
public sealed class OfferCountdown : Row
{
    const DateTimeStyles AsUtc = DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal;

    readonly TextPrefab timerText = new(fontSize: 36) { Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center, Grow = 1 };
    DateTimeOffset deadlineUtc;
    Timer? ticking;

    public OfferCountdown()
    {
        Padding = new Edges(14, 0, 24, 0);
        Add(new Image("stopwatch") { Width = 48, Height = 48 }, timerText);
    }

    public string Text => timerText.GetText();

    /// <param name="deadlineHuman">In UTC, unless it names its zone.</param>
    public void Start(string? deadlineHuman)
    {
        ticking?.Cancel();
        // The invariant culture goes first, so 03/04 is 4 March on any device; the device's own
        // culture is only the second try.
        Active = DateTimeOffset.TryParse(deadlineHuman, CultureInfo.InvariantCulture, AsUtc, out deadlineUtc)
            || DateTimeOffset.TryParse(deadlineHuman, CultureInfo.CurrentCulture, AsUtc, out deadlineUtc);
        if (Active)
        {
            ticking = Every(1, Refresh, ClockKind.Real);
            // ticking is already set here, so a deadline that has passed cancels it at once.
            Refresh();
        }
        else if (!string.IsNullOrEmpty(deadlineHuman))
        {
            Log.Warning(nameof(PackageDiscountPopup), $"Failed to parse deadlineHuman: '{deadlineHuman}'. Device culture: {CultureInfo.CurrentCulture.Name}");
        }
    }

    void Refresh()
    {
        var left = deadlineUtc - Host.Clock.Now;
        // One day, 2 hours, 3 minutes and 4 seconds give "1:02:03:04".
        timerText.SetText(left > TimeSpan.Zero ? $@"{left:d\:hh\:mm\:ss}" : "00:00:00");
        if (left <= TimeSpan.Zero)
            ticking?.Cancel();
    }

    protected override void Draw(Painter painter) => painter.Fill(Area, Look.Night.Fade(0.85f), Size.Y / 2);
}

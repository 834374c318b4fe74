/*
 * Shows a season's prizes as buttons that open cards, beside a countdown to its end.
 * DisplayRewards is the entry point: it can be called again for each board, stops the old
 * countdown, fills or hides the prizes and starts a new countdown if there is an end time. The
 * strip stays hidden when it has neither prizes nor a time.
 */
using System.Globalization;

namespace Brelta.Client;

/// <summary>What the first three of a season will win, and how long it still runs.</summary>
public sealed class SeasonStrip : Row
{
    /// <summary>
    /// In the order of LeaderboardUser.Medals, which DisplayRewards relies on to pair them with
    /// first, second and third.
    /// </summary>
    public readonly PoppingButton<RewardUI>[] prizes;
    public readonly TextPrefab timerText = new(fontSize: 36) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, Width = 200 };
    readonly Row timerGO;
    readonly TextPrefab prizesLabel = new("leaderboard.prizes", Look.Small) { Weight = Weight.Bold, Color = Color.White };
    Routine? countdown;

    public SeasonStrip()
    {
        Height = 104;
        Gap = 14;
        Padding = new Edges(28, 0, 20, 0);
        Active = false;
        Layer = 1;
        prizes = [.. LeaderboardUser.Medals.Select(medal => new PoppingButton<RewardUI>(medal, 80, MakeCard(medal)))];
        Add(prizesLabel);
        foreach (var prize in prizes)
        {
            Add(prize).button.Pressed = () =>
            {
                // Closing them all first keeps two cards from being open together.
                Array.ForEach(prizes, other => other.ClosePanel());
                prize.Pop();
            };
        }
        // The empty growing node takes up the spare width and so pushes the timer to the far end.
        Add(new Node { Grow = 1 }, timerGO = new Row { Gap = 8, Children = [new Image("stopwatch") { Width = 52, Height = 52 }, timerText] });
    }

    /// <summary>Days, hours, minutes and seconds.</summary>
    public static string Format(TimeSpan left) => left > TimeSpan.Zero ? $@"{left:d\:hh\:mm\:ss}" : "00:00:00";

    /// <param name="info">Null for a board without seasons.</param>
    public void DisplayRewards(LeaderboardInfoResponse? info)
    {
        // A countdown left running would go on writing the old board's time into the same
        // timerText.
        countdown?.Stop();
        // A null or unreadable time gives false and hides the timer. A time without an offset is
        // read as UTC.
        timerGO.Active = DateTimeOffset.TryParse(info?.next_reset_time, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal, out var end);
        prizesLabel.Active = info?.rewards is not null;
        Active = timerGO.Active || prizesLabel.Active;
        // A null info gives three null bundles, so all the buttons are hidden.
        foreach (var (prize, bundle) in prizes.Zip([info?.rewards?.first, info?.rewards?.second, info?.rewards?.third]))
        {
            prize.ClosePanel();
            prize.Active = bundle is not null;
            if (bundle is not null)
                Fill(prize.panel, bundle);
        }
        if (timerGO.Active)
            countdown = Run(routine => ResetTimerRoutine(routine, end));
    }

    /// <summary>It hangs in front of the podium, but not of the step that wins it, and so shows the medal.</summary>
    static RewardUI MakeCard(string medal) => new(220)
    {
        Place = Place.TopCenter(220, 290, y: 92),
        Children = [new Image(medal) { Place = Place.TopStart(92, 92, -24, -14) }],
    };

    static void Fill(RewardUI card, RewardAndCosts bundle)
    {
        (RewardItem Kind, int Amount)[] kinds =
        [
            (RewardItem.Coin, bundle.coinCount), (RewardItem.Gem, bundle.gemCount), (RewardItem.RerollTicket, bundle.rerollCount),
            (RewardItem.RedrawTicket, bundle.redrawCount), (RewardItem.RewheelTicket, bundle.rewheelCount),
        ];
        // The card has room for one kind, so the first with a positive amount wins: 0 coins, 5
        // gems and 2 rerolls show 5 gems. If none is positive, it shows the coins with their
        // amount.
        var (kind, amount) = kinds.FirstOrDefault(entry => entry.Amount > 0, kinds[0]);
        card.Initialize(ServiceLocator.Get<AllData>(), kind, amount);
        card.ShowTitle();
    }

    async Task ResetTimerRoutine(Routine routine, DateTimeOffset end)
    {
        // The text is set once before the first wait, then after each. The time left is taken from
        // the clock every time, so late wake-ups don't add up. The last pass finds the end reached
        // and leaves "00:00:00"; nothing is fetched anew then.
        for (timerText.SetText(Format(end - Host.Clock.Now)); Host.Clock.Now < end; timerText.SetText(Format(end - Host.Clock.Now)))
            await routine.RealSeconds(1);
    }

    protected override void Draw(Painter painter) => painter.Fill(Area, Look.Night, Look.CardRadius);
}

/*
 * Builds one card of the calendar and paints it. The constructor does nearly all the work: it
 * turns the reward into lines, adds a DailyRewardItemDisplay for each, and adds a tick or turning
 * rays according to the status. Draw then reads Status and isMilestone for the colours, and
 * neither changes after construction. DailyRewardPopup makes a new card whenever it shows a
 * calendar, and calls StopEffects on the ready one when the player claims.
 */
namespace Brelta.Client;

/// <summary>One day of the calendar. The seventh of a week is as wide as the page.</summary>
public sealed class DailyRewardItem : Stack
{
    const float HeadHeight = 56;

    /// <summary>
    /// Both the choice and the order of what a card shows; a kind that is not listed gets no
    /// picture here.
    /// </summary>
    static readonly RewardItem[] order =
    [
        RewardItem.Coin, RewardItem.Gem, RewardItem.RerollTicket, RewardItem.RedrawTicket, RewardItem.RewheelTicket, RewardItem.EscapeCard,
        RewardItem.Avatar, RewardItem.Dice, RewardItem.Frame, RewardItem.Banner, RewardItem.Logo, RewardItem.TextSticker, RewardItem.Pawn, RewardItem.RealTimeGift,
    ];

    /// <summary>
    /// Starts below the head and clips, because the rays are made larger than the space they turn
    /// in.
    /// </summary>
    readonly Node particleEffect = new() { Floats = true, Place = Place.Fill(6, HeadHeight, 6, 6), Clips = true, Active = false };
    readonly bool isMilestone;

    public DailyRewardItem(DailyRewardItemStatus status, int dayNumber, DailyRewardData reward, AllData allData)
    {
        Status = status;
        isMilestone = dayNumber % CalendarWeek.DaysInWeek == 0;
        dayText.SetText(ServiceLocator.Get<StaticData>().persianNumericOrder.TryGetValue(dayNumber, out var ordinal)
            ? LocalizationManager.GetFormatted("reward.day", ordinal)
            : LocalizationManager.GetFormatted("reward.day_2", dayNumber));

        var lines = RewardLines.Of(reward.ConvertToRewardAndCosts(), order);
        // An ordinary card shares 216 among its pictures: two get the full 104, three get 72 each.
        // A milestone shares 720: five get 132, six get 120.
        var size = Math.Min(isMilestone ? 132 : 104, (isMilestone ? 720f : 216f) / Math.Max(1, lines.Count));
        var rewardsGrid = new Row { Along = Align.Center, Gap = size * 0.2f, Grow = 1, Alpha = status == DailyRewardItemStatus.Received ? 0.5f : 1 };
        foreach (var line in lines)
            rewardsGrid.Add(new DailyRewardItemDisplay(allData, line, size));
        Add(particleEffect, new Column { Children = [new Stack { Height = HeadHeight, Padding = new Edges(10, 0), Children = [dayText] }, rewardsGrid] });

        if (status == DailyRewardItemStatus.Received)
            Add(new Tick { Floats = true, Place = Place.BottomEnd(64, 64, -8, -12) });
        if (status == DailyRewardItemStatus.Ready)
            Activate();
    }

    public DailyRewardItemStatus Status { get; }
    public TextPrefab dayText { get; } = new(fontSize: Look.Small) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, MinFontSize = 20 };

    public void StopEffects()
    {
        // The rays are destroyed, not just hidden. Status stays Ready, so the green head and the
        // outline remain.
        particleEffect.DestroyChildren();
        particleEffect.Active = false;
    }

    void Activate()
    {
        particleEffect.Add(new Rays(Look.Gold.Fade(0.8f)) { Place = isMilestone ? Place.Center(900, 900) : Place.Center(400, 400) }).Turning();
        particleEffect.Active = true;
    }

    protected override void Draw(Painter painter)
    {
        // Status goes before milestone: red or blue is seen only on a day that is neither ready
        // nor received.
        var tone = Status switch
        {
            DailyRewardItemStatus.Ready => Tone.Green,
            DailyRewardItemStatus.Received => Tone.Grey,
            _ => isMilestone ? Tone.Red : Tone.Blue,
        };
        // The shadow comes before the clip, which would cut off the part below the card. The clip
        // then rounds the corners of the square head.
        painter.Fill(Area.MovedBy(new(0, 6)), tone.Edge.Fade(0.35f), Look.RowRadius);
        painter.Clip(Area, Look.RowRadius);
        painter.Fill(Area, isMilestone ? new Brush(Color.White, Color.Mix(Look.Gold, Color.White, 0.55f)) : Color.White);
        painter.Fill(Area with { Height = HeadHeight }, tone.Body);
        painter.EndClip();
        if (Status == DailyRewardItemStatus.Ready)
            painter.Outline(Area.Grown(4), Look.Green, 8, Look.RowRadius + 4);
    }

    /// <summary>
    /// Makes room for what Draw paints outside Area: the shadow, 6 lower, and the outline around a
    /// ready card.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(8);
}

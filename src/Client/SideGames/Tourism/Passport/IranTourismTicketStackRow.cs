/*
 * Shows the queue of waiting tickets as a fanned stack, with a caption and a count.
 * BindSingleQueue sets all of it from the queue. PopTopTicketForFly takes one view off the stack
 * and lowers the count, but leaves NextCityId and the queue alone, so the wallet must be bound
 * again to show what comes next. AnimateWalletTicketRelease pops a ticket that way, flies it and
 * destroys it. Every change of the count goes through ShowCount, which keeps the look in step.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The wallet: the tickets that wait to be placed, the next one on top.</summary>
public sealed class IranTourismTicketStackRow : Pressable
{
    const int MaxVisibleTicketViews = 8;
    const float TicketWidth = 196, TicketHeight = 124, Step = 11;
    const float FlyingTicketStartScale = 0.85f, TicketFlyStartRotationZ = 11, TicketWalletRiseOffsetY = 120;
    const double TicketFlyDuration = 1.45, TicketFlyRotatePhaseFraction = 0.3, TicketFlyWalletMoveWeight = 0.38, TicketFlyFadeAtSummitFraction = 0.35;

    /// <summary>
    /// Room for a full stack: 196 + 7 * 11 = 273.
    /// </summary>
    readonly Node stackParent = new() { Width = TicketWidth + (MaxVisibleTicketViews - 1) * Step };
    readonly Image emptyHolder = new() { Picture = IranTourismStampSpriteLibrary.EmptySlot, Place = Place.Center(TicketWidth, TicketHeight) };
    readonly TextPrefab caption = new() { Grow = 1, Width = 0, Weight = Weight.Bold, Align = TextAlign.Center, Wrap = true, MinFontSize = Look.Tiny, LineHeight = 1.25f };
    readonly TextPrefab countText = new(fontSize: Look.Title) { Weight = Weight.Bold, Align = TextAlign.Center, Width = 80, MinFontSize = Look.Body };
    /// <summary>
    /// In order from the bottom to the top, so the last one is the next ticket to go.
    /// </summary>
    readonly List<IranTourismTicketSlotView> ticketViews = [];

    public IranTourismTicketStackRow()
    {
        stackParent.Add(emptyHolder);
        // The extra Look.Edge at the bottom keeps the content off the strip that Draw leaves for
        // the edge.
        Add(new Row { Padding = new Edges(20, 10, 20, 10 + Look.Edge), Gap = 8, Across = Align.Fill, Children = [stackParent, caption, countText] });
    }

    /// <summary>Where the next ticket leads; null from an empty wallet.</summary>
    public string? NextCityId { get; private set; }

    /// <summary>
    /// The whole queue, which may be more than is drawn: with 12 tickets this is 12 and DrawnCount
    /// is 8.
    /// </summary>
    public int CurrentOwnedCount { get; private set; }

    public int DrawnCount => ticketViews.Count;

    Tone Tone => CurrentOwnedCount > 0 ? Tone.Gold : Tone.Grey;

    public void BindSingleQueue(IReadOnlyList<string> queue, IranTourismMinigameData minigame)
    {
        NextCityId = queue.FirstOrDefault();
        RebuildStackViewsFromQueue(queue, minigame);
        ShowCount(queue.Count);
    }

    void RebuildStackViewsFromQueue(IReadOnlyList<string> queue, IranTourismMinigameData minigame)
    {
        // Destroys the tickets one by one rather than all children of stackParent, because
        // emptyHolder lives there too and must stay.
        ticketViews.ForEach(ticket => ticket.Destroy());
        ticketViews.Clear();
        var drawn = Math.Min(MaxVisibleTicketViews, queue.Count);
        // Runs backwards so that queue[0] is added last: it then lies on top and at the end of
        // ticketViews, where PopTopTicketForFly looks.
        for (var index = drawn - 1; index >= 0; index--)
        {
            // Centres the fan whatever its size. With 3 drawn, indexes 2, 1 and 0 get offsets of
            // -11, 0 and 11; a single ticket gets 0.
            var place = Place.Center(TicketWidth, TicketHeight, ((drawn - 1) / 2f - index) * Step);
            // The top ticket lies straight; below it, odd indexes turn by 4 and even ones by -4.
            ticketViews.Add(stackParent.Add(new IranTourismTicketSlotView(ResolveStampRow(minigame, queue[index])) { Place = place, Turn = index == 0 ? 0 : index % 2 * 8 - 4 }));
            // A slot view gets its picture only in SetTaken, so a new one needs this call.
            ticketViews[^1].SetTaken(true);
        }
    }

    /// <summary>The ticket stays where it is on the screen, and is the caller's from now on. Null from an empty wallet.</summary>
    public IranTourismTicketSlotView? PopTopTicketForFly(Node flyLayer)
    {
        if (ticketViews is not [.., var ticket])
            return null;
        // Taken off the list before it is handed over, or the next rebuild would destroy a ticket
        // that now belongs to the caller.
        ticketViews.Remove(ticket);
        ticket.MoveUnder(flyLayer, keepOnScreen: true);
        ShowCount(CurrentOwnedCount - 1);
        return ticket;
    }

    /// <summary>The top ticket comes out tilted, straightens, rises and fades, in front of everything in <paramref name="flyLayer"/>.</summary>
    public async Task AnimateWalletTicketRelease(Node flyLayer)
    {
        if (PopTopTicketForFly(flyLayer) is not { } ticket)
            return;

        // The three fractions are weights that add up to 1.03, not 1. Dividing by their sum makes
        // the steps last 1.45 seconds together: about 0.42 for the turn, 0.53 for the rise and
        // 0.49 for the fade.
        const double Unit = TicketFlyDuration / (TicketFlyRotatePhaseFraction + TicketFlyWalletMoveWeight + TicketFlyFadeAtSummitFraction);
        ticket.Scale = new Vector2(FlyingTicketStartScale);
        ticket.Turn = TicketFlyStartRotationZ;
        // The steps follow one another, except the scaling, which is inserted at 0 and spans the
        // turn and the rise, about 0.96 seconds.
        await new Sequence(ticket)
            .Add(ticket.TurnTo(0, TicketFlyRotatePhaseFraction * Unit, Ease.OutQuad))
            .Add(ticket.MoveBy(new Vector2(0, -TicketWalletRiseOffsetY), TicketFlyWalletMoveWeight * Unit, Ease.OutCubic))
            .Insert(0, ticket.ScaleTo(1, (TicketFlyRotatePhaseFraction + TicketFlyWalletMoveWeight) * Unit, Ease.OutQuad))
            .Add(ticket.FadeTo(0, TicketFlyFadeAtSummitFraction * Unit, Ease.InQuad))
            .OnRealTime();
        AudioManager.Play("Puzzle_Piece_Reveal");
        // The pop made this method the ticket's owner, so nothing else will remove it.
        ticket.Destroy();
    }

    /// <summary>The city of a ticket that waits to be shown. One from a reward waits under the id of its tile.</summary>
    static IranTourismCityStampData? ResolveStampRow(IranTourismMinigameData minigame, string queueId) =>
        minigame.Destinations.FirstOrDefault(city =>
            queueId.Trim().Equals(city.city_id?.Trim(), StringComparison.OrdinalIgnoreCase) || IranTourismStampSpriteLibrary.TileIdsMatch(city.city_tile_id, queueId));

    void ShowCount(int count)
    {
        CurrentOwnedCount = count;
        emptyHolder.Active = count == 0;
        countText.SetText($"{count}");
        caption.SetLocalizedText(count > 0 ? "travel.place_ticket" : "travel.wallet_empty");
        caption.Color = countText.Color = Tone.Text;
        // Tone depends on the count, so the background must be painted again when the wallet turns
        // from gold to grey or back.
        Redraw();
    }

    /// <summary>Keeps the colours: the row is only locked while its own ticket flies.</summary>
    protected override void OnLookChanged() => Grey = false;

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, Tone.Edge, Look.CardRadius);
        // Stops Look.Edge short of the bottom, so the darker fill beneath shows as a rim.
        painter.Fill(Area with { Height = Size.Y - Look.Edge }, Tone.Body, Look.CardRadius);
    }
}

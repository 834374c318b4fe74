/*
 * Shows one destination: title, portrait, ticket slots and a progress bar with its text. Setup
 * binds a city, builds the slots it needs and ends in UpdatePortraitState, which sets what depends
 * on the count. SetSilhouetteVsFinal alone decides which portrait is seen. When a ticket completes
 * the page, a caller can hold the reveal back in UpdatePortraitState and then run
 * PlayCityCompleteSequence, which makes the switch with an animation.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>A destination's page of the passport: its portrait, and a slot for each ticket that it takes.</summary>
public class IranTourismCityTicketHolderView : Column
{
    public readonly Node cityPortraitButton = new() { Height = 190 };
    public readonly Image lockRoot = new("lock") { Place = Place.BottomEnd(64, 64, 16, 12) };
    public readonly Image cityFinalImage = new();

    readonly Image citySilhouetteImage = new();
    readonly TextPrefab cityTitleText = new(fontSize: Look.Small) { Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = 22 };
    readonly TextPrefab cityProgressText = new(fontSize: Look.Tiny) { Color = Look.SoftInk };
    readonly ProgressBar cityProgressSlider = new() { Height = 16, Grow = 1 };
    readonly Row ticketSlotsParent = new() { Height = 78, Gap = 8 };
    readonly Particles cityCompleteParticle = new(ParticleKind.Burst, "star", "sparkles") { Count = 20, Layer = 1 };
    readonly TextPrefab notPlayableOverlay = new("travel.not_open_yet", Look.Body) { Weight = Weight.Bold, Align = TextAlign.Center, Active = false };
    /// <summary>
    /// Kept so that a new punch can stop the one before it.
    /// </summary>
    Tween? punchTween;

    public IranTourismCityTicketHolderView()
    {
        Padding = new Edges(14, 12);
        Gap = 8;
        cityPortraitButton.Add(citySilhouetteImage, cityFinalImage, lockRoot, notPlayableOverlay, cityCompleteParticle);
        Add(cityTitleText, cityPortraitButton, ticketSlotsParent, new Row { Gap = 14, Padding = new Edges(6, 0), Children = [cityProgressSlider, cityProgressText] });
    }

    /// <summary>
    /// An empty record until Setup, so the properties below can be read early; SlotCount is then 1,
    /// though no slot has been built yet.
    /// </summary>
    public IranTourismCityStampData City { get; private set; } = new();

    public string? CityId => City.city_id;

    public string CityTitle => City.LocalizedCityTitle;

    public Picture? CityFinalSprite => cityFinalImage.Picture;

    public int SlotCount => City.Slots;

    /// <summary>
    /// Counted from the slots as drawn, not from City.Placed. After UpdatePortraitState(2, false)
    /// on a city with 3 placed, this is 2.
    /// </summary>
    public int DisplayedFilled => TicketSlots.Count(slot => slot.IsTaken);

    protected virtual string TitleFormatKey => "travel.tickets_need_travel_city";

    IEnumerable<IranTourismTicketSlotView> TicketSlots => ticketSlotsParent.Children.OfType<IranTourismTicketSlotView>();

    /// <summary>
    /// The order matters: SlotCount and the new slots read City, and UpdatePortraitState can only
    /// fill slots that already exist.
    /// </summary>
    public void Setup(IranTourismCityStampData city)
    {
        City = city;
        cityTitleText.SetText(LocalizationManager.GetFormatted(TitleFormatKey, city.LocalizedCityTitle));
        RebuildTicketSlots();
        citySilhouetteImage.Picture = IranTourismStampSpriteLibrary.GetLockedCityPortrait(city);
        cityFinalImage.Picture = IranTourismStampSpriteLibrary.GetUnlockedCityPortrait(city);
        // A missing is_playable counts as playable; just an explicit false closes the page.
        SetPlayable(city.is_playable != false);
        UpdatePortraitState(city.Placed, holdCompleteRevealForAnimation: false);
    }

    void RebuildTicketSlots()
    {
        // The old slots go first, or TicketSlots would count them with the new ones.
        ticketSlotsParent.DestroyChildren();
        for (var slot = 0; slot < SlotCount; slot++)
            ticketSlotsParent.Add(new IranTourismTicketSlotView(City) { Width = 0, Height = 78, Grow = 1 });
    }

    /// <param name="holdCompleteRevealForAnimation">A full page keeps its lock for <see cref="PlayCityCompleteSequence"/>.</param>
    public void UpdatePortraitState(int revealedTickets, bool holdCompleteRevealForAnimation)
    {
        // With 3 slots, -1 becomes 0 and 5 becomes 3. SlotCount is at least 1, so the division
        // below never meets a zero.
        var filled = Math.Clamp(revealedTickets, 0, SlotCount);
        // Slots fill from the first one: with 2 filled of 3, indexes 0 and 1 show a ticket and
        // index 2 shows the gap.
        foreach (var (index, slot) in TicketSlots.Index())
            slot.SetTaken(index < filled);
        // The cast keeps this from being a whole-number division, in which 2 of 3 would give 0.
        cityProgressSlider.Value = filled / (float)SlotCount;
        cityProgressSlider.Color = (filled < SlotCount ? Tone.Gold : Tone.Green).Body;
        cityProgressText.SetText(LocalizationManager.GetFormatted("travel.tickets", filled, SlotCount));
        // On a held page the slots, bar and text already read as full while the lock and
        // silhouette stay.
        SetSilhouetteVsFinal(cityComplete: filled == SlotCount && !holdCompleteRevealForAnimation);
    }

    /// <summary>
    /// Dims the silhouette only, so a final portrait keeps its full strength.
    /// </summary>
    public void SetPlayable(bool playable) => (notPlayableOverlay.Active, citySilhouetteImage.Alpha) = (!playable, playable ? 1 : 0.3f);

    /// <summary>-1 on a full page.</summary>
    public int GetNextEmptySlotIndex(int revealedTickets) => revealedTickets < SlotCount ? Math.Max(0, revealedTickets) : -1;

    public void PunchProgressText()
    {
        punchTween?.Kill();
        // The tween that was killed may have left the text part-way to 1.2, so each punch starts
        // again from 1.
        cityProgressText.Scale = Vector2.One;
        punchTween = new Sequence(this).Add(cityProgressText.ScaleTo(1.2f, 0.12, Ease.OutBack)).Add(cityProgressText.ScaleTo(1, 0.15, Ease.InOutQuad));
    }

    /// <summary>The page shakes, and its portrait takes the place of the silhouette.</summary>
    public async Task PlayCityCompleteSequence()
    {
        // Not awaited, so the shake runs on under the reveal that starts 0.1 seconds later.
        _ = this.PunchTurn(6, 0.35, vibrato: 8, elasticity: 0.8f);
        await Seconds(0.1);
        SetSilhouetteVsFinal(cityComplete: true);
        // Set before the tweens start, so that the portrait grows and fades in from here. Both end
        // at 1, the normal look of a full page.
        cityFinalImage.Alpha = 0;
        cityFinalImage.Scale = new Vector2(0.92f);
        _ = cityFinalImage.FadeTo(1, 0.32, Ease.OutQuad);
        _ = cityFinalImage.ScaleTo(1, 0.36, Ease.OutBack);
        _ = cityCompleteParticle.Play();
        AudioManager.Play("Puzzle_Image_Reveal");
        // Shorter than the fade (0.32) and the scaling (0.36), so the task ends while the portrait
        // is still settling.
        await Seconds(0.28);
    }

    /// <summary>
    /// The lock and silhouette are shown together, and the final portrait only when they are not.
    /// </summary>
    void SetSilhouetteVsFinal(bool cityComplete)
    {
        lockRoot.Active = !cityComplete;
        citySilhouetteImage.Active = !cityComplete;
        cityFinalImage.Active = cityComplete;
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, Color.White, Look.RowRadius);
        painter.Outline(Area, Tone.White.Edge, 3, Look.RowRadius);
    }
}

/*
 * Draws a safe with a label, and a tick and a glow that are switched separately.
 * DailyRewardPopup.UpdateProgressBar sets all of these each time it shows a calendar, so repeated
 * calls must do no harm.
 */
namespace Brelta.Client;

/// <summary>The safe at the end of a week, on the calendar's bar.</summary>
public sealed class MileStoneEffect : Node
{
    public const float Side = 92;

    readonly Safe chestImage = new(Side) { Place = Place.TopCenter(Side, Side) };
    readonly Tick milestoneMarker = new() { Place = Place.TopEnd(40, 40, -10, -10), Active = false };
    Rays? glow;

    public MileStoneEffect() => Add(chestImage, milestoneMarker, Label);

    public TextPrefab Label { get; } = new(fontSize: Look.Small) { Weight = Weight.Bold, Align = TextAlign.Center, Place = Place.Top(44, y: Side) };

    public void Activate()
    {
        // Deactivate leaves a destroyed node in the field, so a null check would not do.
        if (!glow.IsAlive())
            glow = Insert(0, new Rays(Look.DarkGold) { Place = Place.TopCenter(Side * 2, Side * 2, y: -Side / 2) }).Turning();
    }

    public void Deactivate() => glow?.Destroy();

    public void OpenChest(bool open) => chestImage.IsOpen = milestoneMarker.Active = open;
}

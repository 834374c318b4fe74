/*
 * Shows one corner of the door: a star-shaped plate with a player's profile in front of it. The
 * constructor fixes the corner and turns the plate to suit it. BindAsync then colours the plate
 * and the seat before it awaits the profile's data. The transition view slides the node in and
 * out, and switches it off where nobody stands.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>A player in their corner: who they are, before a plate in the colour of their seat.</summary>
public sealed class MatchFoundTransitionProfileHolder : Node
{
    readonly Plate imageRect = new() { Place = Place.Center(430, 430, y: -65) };
    readonly ProfileHolder profileHolder = new(upright: true) { Place = Place.Fill() };

    public MatchFoundTransitionProfileHolder(HolderPosition corner)
    {
        Position = corner;
        ApplyTopCornerMirror(corner);
        Add(imageRect, profileHolder);
    }

    public HolderPosition Position { get; }

    /// <summary>Only the plate is turned over: the player stands upright in every corner.</summary>
    void ApplyTopCornerMirror(HolderPosition corner) => MatchFoundCornerMirrorUtility.ApplyToRect(imageRect, Vector2.One, corner.RequiresTopCornerMirror());

    public void SetActiveSlot(bool isActive) => Active = isActive;

    public async Task BindAsync(MatchFoundPlayerSlotData? slot)
    {
        if (slot is null)
        {
            // Only the profile is emptied and the plate keeps its last tone. That stays unseen
            // because the view deactivates a corner without a player before it binds null.
            Clear();
            return;
        }

        imageRect.Tone = Tone.Of(slot.Color);
        profileHolder.Seat = (slot.PlayerIndex, slot.Color);
        await profileHolder.SetDataAsync(slot.PlayerInfo);
    }

    public void Clear() => profileHolder.Clear();

    sealed class Plate : Node
    {
        public Tone Tone { get; set { field = value; Redraw(); } } = Tone.Grey;

        protected override void Draw(Painter painter)
        {
            Vector2 middle = Size / 2;
            var radius = Size.X / 2;
            painter.Shadow(Area.Grown(-24), radius, 40, Look.Shadow);
            painter.Fill(Shape.Star(middle, 16, radius, radius * 0.86f), new Brush(Look.Gold, Look.DarkGold));
            // The smaller star covers all but a gold rim: at a width of 430 the radius is 215, and
            // this one reaches 0.95 of it, about 204.
            painter.Fill(Shape.Star(middle, 16, radius * 0.95f, radius * 0.815f), new Brush(Color.Mix(Tone.Body.Top, Color.White, 0.35f), Tone.Body.Bottom));
        }

        protected override Rect DrawnArea => Area.Grown(20);
    }
}

using System.Numerics;

namespace Brelta.Client;

/// <summary>A player in their corner: who they are, before a plate in the colour of their seat.</summary>
public sealed class MatchFoundTransitionProfileHolder : Node
{
    readonly Plate imageRect = new() { Place = Place.Center(430, 430, y: -60) };
    readonly ProfileHolder profileHolder = new(upright: true) { Place = Place.Fill() };

    public MatchFoundTransitionProfileHolder(HolderPosition corner)
    {
        Corner = corner;
        imageRect.Scale = MatchFoundCornerMirrorUtility.MirrorInto(corner);
        Add(imageRect, profileHolder);
    }

    public HolderPosition Corner { get; }

    /// <summary>Shows the player. Without one the corner stays empty.</summary>
    public async Task BindAsync(MatchFoundPlayerSlotData? slot)
    {
        Active = slot is not null;
        if (slot is null)
        {
            profileHolder.Clear();
            return;
        }

        imageRect.Color = Look.Of(slot.Color);
        profileHolder.Seat = slot.PlayerIndex;
        await profileHolder.SetDataAsync(slot.PlayerInfo);
    }

    sealed class Plate : Node
    {
        public Color Color { get; set { field = value; Redraw(); } } = Look.Grey;

        protected override void Draw(Painter painter)
        {
            Vector2 middle = Size / 2;
            var radius = Size.X / 2;
            painter.Circle(middle, radius, Look.DeepNight.Fade(0.25f));
            painter.Fill(Shape.Star(middle, 16, radius, radius * 0.86f), Look.Gold);
            painter.Fill(Shape.Star(middle, 16, radius * 0.95f, radius * 0.815f), new Brush(Color.Mix(Color, Color.White, 0.35f), Color));
        }
    }
}

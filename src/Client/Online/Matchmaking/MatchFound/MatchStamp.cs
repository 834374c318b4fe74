/*
 * Draws the stamp that seals the door: a medal with the mode's picture, and a wooden board with
 * the mode's name below it. Show fills both, and the transition view calls it while the door is
 * configured, before the stamp becomes visible. The view scales the whole node to press the stamp,
 * and scales WoodsRoot separately, from zero, so that the board comes out last.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The seal on the closed door: the badge of the mode and, once it is stamped, a board with its name.</summary>
sealed class MatchStamp : Node
{
    readonly Medal gameModeBadge = new() { Place = Place.Center(380, 380) };
    readonly TextPrefab name = new(fontSize: 54) { Weight = Weight.Bold, Color = Look.Cream, Shadow = Color.Parse("#4A2A12"), Align = TextAlign.Center, Place = Place.Fill(36, 40, 36, 0) };

    public MatchStamp()
    {
        WoodsRoot = new Board { Place = Place.Center(560, 150, y: 216), Children = [name] };
        // The medal is added after the board to lie over it. The board's centre is 216 down and
        // its height 150, so it begins at 141, while the medal reaches down to 190: they overlap
        // by 49.
        Add(WoodsRoot, gameModeBadge);
    }

    public Node WoodsRoot { get; }

    public void Show(GameModeVisualLibrary.VisualSet? visuals)
    {
        // Without visuals the stamp keeps what it showed before.
        if (visuals is null)
            return;
        gameModeBadge.Holder = visuals.Holder;
        gameModeBadge.Icon.Picture = Host.Content.Picture(visuals.Icon);
        name.SetLocalizedText(visuals.Name);
    }

    sealed class Medal : Node
    {
        public Medal() => Add(Icon);

        public Image Icon { get; } = new() { Place = Place.Fill(92) };

        /// <summary>
        /// Draw reads this colour, so a new value has to ask for a redraw.
        /// </summary>
        public Tone Holder { get; set { field = value; Redraw(); } } = Tone.Gold;

        protected override void Draw(Painter painter)
        {
            Vector2 middle = Size / 2;
            var radius = Size.X / 2;
            painter.Shadow(Rect.Around(middle + new Vector2(0, 14), Size), radius, 40, Look.Shadow);
            painter.Fill(Shape.Star(middle + new Vector2(0, 9), 24, radius, radius * 0.93f), Look.DarkGold);
            painter.Fill(Shape.Star(middle, 24, radius, radius * 0.93f), new Brush(Tone.Gold.Body.Top, Tone.Gold.Body.Bottom));
            // Three discs, largest first, each leaving a ring of the one before. At a radius of
            // 190 they measure about 156, 148 and 122. In another order the larger would hide the
            // smaller.
            painter.Circle(middle, radius * 0.82f, Holder.Edge);
            painter.Circle(middle, radius * 0.78f, Holder.Body);
            painter.Circle(middle, radius * 0.64f, new Brush(Color.White, Look.DeepCream));
        }

        protected override Rect DrawnArea => Area.Grown(56);
    }

    sealed class Board : Node
    {
        static readonly Brush wood = new(Color.Parse("#B97A45"), Color.Parse("#8A5227"));
        static readonly Color grain = Color.Parse("#6E3E1B").Fade(0.4f);

        protected override void Draw(Painter painter)
        {
            painter.Shadow(Area.MovedBy(new(0, 10)), 30, 26, Look.Shadow);
            painter.Fill(Area.MovedBy(new(0, 8)), Color.Parse("#5E3517"), 30);
            painter.Fill(Area, wood, 30);
            // Each entry is a height and a start and end along the width, as shares of the size.
            // On a board of 560 by 150 the first line runs at y 45 from x 45 to x 280.
            foreach (var (share, from, to) in new[] { (0.3f, 0.08f, 0.5f), (0.55f, 0.45f, 0.94f), (0.8f, 0.1f, 0.62f) })
                painter.Line(new(Size.X * from, Size.Y * share), new(Size.X * to, Size.Y * share), grain, 5);
            foreach (var x in new[] { 30, Size.X - 30 })
                painter.Circle(new(x, Size.Y / 2), 9, new Brush(Look.Gold, Look.DarkGold));
        }

        protected override Rect DrawnArea => Area.Grown(40);
    }
}

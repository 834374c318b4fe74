using System.Numerics;

namespace Brelta.Client;

/// <summary>The little town on the home screen. It is built up when the screen opens, then rests; a house that is touched hops.</summary>
sealed class Village : Node
{
    static readonly Vector2 size = new(980, 760);

    /// <summary>As a share of the way around the board, from its right end.</summary>
    const float ParkingPlace = 0.32f;

    readonly Node ground = new Island { Place = Place.Center(size.X, size.Y) };
    readonly List<Image> pieces = [];
    readonly Image car;

    /// <param name="width">It is drawn smaller or larger to be so wide.</param>
    public Village(float width = 980)
    {
        ground.Scale = new Vector2(width / size.X);
        // A place looks the same in every language.
        Direction = Direction.LeftToRight;
        Add(ground);
        Build("ferris-wheel", 770, 452, 300);
        Build("hotel", 480, 462, 430);
        Build("palm", 158, 500, 230);
        Build("house", 262, 508, 250);
        Build("houses", 728, 552, 240);
        Build("tree", 872, 520, 170);
        Build("fountain", 470, 575, 120);
        Build("die", 590, 682, 120);
        var parking = Island.Street(ParkingPlace);
        car = Build("jeep", parking.X, parking.Y + 16, 180);
    }

    /// <param name="x">Its middle.</param>
    /// <param name="y">Where it stands.</param>
    Image Build(string name, float x, float y, float size)
    {
        var piece = ground.Add(new Image(name) { Place = Place.TopStart(size, size, x - size / 2, y - size), Pivot = new Vector2(0.5f, 1) });
        piece.Pressed = () => Hop(piece);
        pieces.Add(piece);
        return piece;
    }

    /// <summary>One piece after the other comes out of the ground, and the car drives in.</summary>
    public void Arrive()
    {
        foreach (var (index, piece) in pieces.Index())
        {
            if (piece == car)
                continue;
            piece.Scale = new Vector2(0.6f, 0);
            piece.ScaleTo(1, 0.45, Ease.OutBackBy(2.4f)).After(0.1 + index * 0.07);
        }

        Tween.Value(car, 0.02f, ParkingPlace, 1.6, Drive, Ease.OutCubic).After(0.45).Then(() => Hop(car));
        Drive(0.02f);
    }

    /// <summary>Puts the car on the ring of tiles; what is further away is smaller.</summary>
    void Drive(float share)
    {
        var way = Island.Street(share) - Island.Street(ParkingPlace);
        car.Offset = way;
        car.Scale = new Vector2(1 + way.Y / 500);
    }

    static void Hop(Image piece)
    {
        Host.Tweens.Kill(piece);
        piece.Offset = Vector2.Zero;
        piece.Scale = Vector2.One;
        piece.Turn = 0;
        piece.JumpTo(Vector2.Zero, 46, 0.4, Ease.Linear);
        piece.PunchScale(0.06f, 0.4, vibrato: 5);
    }

    /// <summary>The board as one sees it from the street: a ring of coloured tiles around a meadow.</summary>
    sealed class Island : Node
    {
        const int Tiles = 26;

        static readonly Vector2 middle = new(size.X / 2, 540);
        static readonly Vector2 shore = new(484, 188), outer = new(462, 174), inner = new(352, 126);
        static readonly TileColor[] colors =
        [
            TileColor.Brown, TileColor.Cyan, TileColor.Pink, TileColor.Orange, TileColor.Green, TileColor.Blue, TileColor.Purple,
        ];

        readonly Shape land = Ellipse(shore, 0);
        readonly Shape cliff = Ellipse(shore, 26);
        readonly Shape meadow = Ellipse(inner, 0);
        readonly (Shape Shape, Brush Color)[] tiles = [.. Enumerable.Range(0, Tiles).Select(Tile)];

        static Shape Ellipse(Vector2 radius, float down) =>
            Shape.Polygon([.. Enumerable.Range(0, 96).Select(step => At(step / 96f, radius) + new Vector2(0, down))]);

        static Vector2 At(float share, Vector2 radius)
        {
            var (sin, cos) = MathF.SinCos(share * MathF.Tau);
            return middle + new Vector2(cos, sin) * radius;
        }

        public static Vector2 Street(float share) => At(share, (inner + outer) / 2);

        static (Shape Shape, Brush Color) Tile(int index)
        {
            const float Gap = 0.09f;
            var from = (index + Gap) / Tiles;
            var to = (index + 1 - Gap) / Tiles;
            var half = (from + to) / 2;
            var shape = Shape.Polygon(At(from, inner), At(half, inner), At(to, inner), At(to, outer), At(half, outer), At(from, outer));
            return (shape, index % 4 == 0 ? Look.Cream : Color.Mix(Look.Of(colors[index % colors.Length]), Color.White, 0.15f));
        }

        protected override void Draw(Painter painter)
        {
            painter.Shadow(Rect.Around(middle + new Vector2(0, 90), new Vector2(880, 260)), 130, 90, Look.Shadow);
            painter.Fill(cliff, Color.Parse("#B98A55"));
            painter.Fill(land, Color.Parse("#F3DDB0"));
            foreach (var (shape, color) in tiles)
                painter.Fill(shape, color);
            painter.Fill(meadow, new Brush(Color.Parse("#B4E59B"), Color.Parse("#7DC97B")));
        }

        protected override Rect DrawnArea => Area.Grown(120);
    }
}

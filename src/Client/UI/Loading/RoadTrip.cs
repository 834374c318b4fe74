/*
 * Builds a road scene once, in layers from back to front, and then moves it by one number, the
 * seconds of the drive. A repeating tween on real time hands that number to Show, which computes
 * each position from it alone; nothing adds up from frame to frame, so a pause holds the scene and
 * a resume goes on from the same spot. While the node is enabled, a timer keeps checking whether a
 * connection message covers it, and pauses or resumes the tween.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// What the player looks at while the game connects: a drive past the places of the board. It stands still behind a message
/// about the connection, which may stay for hours.
/// </summary>
sealed class RoadTrip : Node
{
    /// <summary>Where the meadow begins, as a share of the height.</summary>
    const float Horizon = 0.56f;

    static readonly Brush sky = new(Look.Teal, Color.Parse("#BFE8D6"));

    /// <summary>
    /// Start is how far into the lap a picture is at second 0. A line shares one Speed and one Lap,
    /// so its pictures keep their gaps.
    /// </summary>
    readonly List<(Image Picture, float Size, float Start, float Speed, float Lap)> passing = [];
    readonly Hills farHills = new(height: 420, Color.Parse("#86C7BE"));
    readonly Hills nearHills = new(height: 250, Color.Parse("#5FB3A2"));
    readonly Image car = new("jeep");
    Tween? drive;
    Timer? looks;

    public RoadTrip()
    {
        // The car looks to the left in every language.
        Direction = Direction.LeftToRight;
        // Pictures turn round beyond the edges and the hills are 2700 wide, so what hangs over
        // must be cut off.
        Clips = true;
        Add(new Background(sky), new Image("sun") { Place = Place.Anchored(0.24f, Horizon, 230, 230, y: -450) });
        Pass(["cloud", "cloud", "balloon", "cloud"], size: 190, down: -480, speed: 22);
        Add(farHills, nearHills, new Meadow());
        Pass(["hotel", "palm", "houses", "department-store", "tree", "classical-building", "ferris-wheel", "house-with-garden"], size: 300, down: 112, speed: 150);
        car.Place = Place.Anchored(0.5f, Horizon, 240, 240, y: 108);
        Add(car);
        Pass(["evergreen-tree", "camel", "cactus", "tree", "sheep"], size: 230, down: 430, speed: 270);
    }

    /// <summary>A line of pictures that follow each other without end.</summary>
    /// <param name="down">Where they stand, from the horizon.</param>
    void Pass(string[] pictures, float size, float down, float speed)
    {
        // Makes a lap at least the canvas plus two sizes, so a picture jumps back only when out of
        // sight. On a canvas 1080 wide, four clouds of 190 stand 365 apart and their lap is 1460.
        var distance = Math.Max(size * 1.25f, (Host.CanvasWidth + 2 * size) / pictures.Length);
        foreach (var (index, name) in pictures.Index())
        {
            var picture = Add(new Image(name) { Place = Place.Anchored(0, Horizon, size, size, y: down - size / 2) });
            passing.Add((picture, size, index * distance, speed, pictures.Length * distance));
        }
    }

    protected override void OnEnabled()
    {
        // The value equals the seconds driven. Both ranges of hills pass the restart without a
        // jump: 3600 * 24 is 96 laps of 900, and 3600 * 52 is 208.
        drive ??= Tween.Value(this, 0, 3600, 3600, Show, Ease.Linear).Repeat().OnRealTime();
        looks = Every(HomeButtonsAnimation.SecondsBetweenLooks, RestIfCovered, ClockKind.Real);
        RestIfCovered();
    }

    protected override void OnDisabled()
    {
        // A timer left running would resume the drive while it is hidden.
        looks?.Cancel();
        drive?.Pause();
    }

    void RestIfCovered()
    {
        if (ConnectionService.IsAnyConnectionErrorPopupVisible)
            drive?.Pause();
        else
            drive?.Resume();
    }

    void Show(float seconds)
    {
        // With start 375, speed 150, lap 3000 and size 300, x is 75 at first and wraps to -300
        // after 17.5 seconds.
        foreach (var (picture, size, start, speed, lap) in passing)
            picture.Offset = new Vector2((start + seconds * speed) % lap - size, 0);
        farHills.Offset = new Vector2(seconds * 24 % Hills.Lap, 0);
        nearHills.Offset = new Vector2((seconds * 52 + 300) % Hills.Lap, 0);
        car.Offset = new Vector2(0, -7 * MathF.Abs(MathF.Sin(seconds * 9)));
        car.Turn = 1.3f * MathF.Sin(seconds * 4.5f);
    }

    /// <summary>A range that repeats itself, wide enough to be moved by one lap.</summary>
    sealed class Hills : Node
    {
        public const float Lap = 900;

        readonly Shape range = new Shape().From(-Lap, 0);
        readonly Brush color;

        public Hills(float height, Color color)
        {
            this.color = new Brush(Color.Mix(color, Color.White, 0.25f), color);
            Place = Place.Anchored(0, Horizon, 0, 0);
            // Three equal laps from -900 to 1800, each beginning and ending at height 0 so that
            // they join. Moved by 0 to 900, they always cover 0 to 1800.
            for (var x = -Lap; x < 2 * Lap; x += Lap)
            {
                range.Curve(x + 110, -height * 0.2f, x + 170, -height * 1.05f, x + 300, -height)
                    .Curve(x + 420, -height * 0.95f, x + 440, -height * 0.35f, x + 560, -height * 0.45f)
                    .Curve(x + 690, -height * 0.6f, x + 760, -height * 0.1f, x + Lap, 0);
            }

            // The base reaches 60 below the horizon, where the meadow, added later, hides it.
            range.To(2 * Lap, 60).To(-Lap, 60).Close();
        }

        protected override void Draw(Painter painter) => painter.Fill(range, color);

        /// <summary>
        /// The node itself has no size. The highest control point is 1.05 times the height, 441 for
        /// the far hills, so 500 leaves room; much taller hills need more.
        /// </summary>
        protected override Rect DrawnArea => new(-Lap, -500, 3 * Lap, 560);
    }

    sealed class Meadow : Node
    {
        const float RoadTop = 130, RoadHeight = 130;

        static readonly Brush grass = new(Color.Parse("#9BDDB4"), Color.Parse("#3E9C7C"));

        public Meadow() => Place = new Place(new Extent(0, 0, 1, 0), new Extent(Horizon, 0, 1, 0));

        protected override void Draw(Painter painter)
        {
            painter.Fill(Area, grass);
            painter.Fill(new Rect(0, RoadTop, Size.X, RoadHeight), Look.Ink.Fade(0.8f));
            for (var x = 30f; x < Size.X; x += 180)
                painter.Fill(new Rect(x, RoadTop + RoadHeight / 2 - 6, 90, 12), Look.Cream.Fade(0.8f), 6);
        }
    }
}

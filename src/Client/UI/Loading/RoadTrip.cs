using System.Numerics;

namespace Brelta.Client;

/// <summary>What the player looks at while the game connects: a drive past the places of the board.</summary>
sealed class RoadTrip : Node
{
    const float Ground = 0.62f;

    readonly List<(Image Picture, float Start, float Speed, float Lap)> passing = [];
    readonly Image car;
    Tween? drive;

    public RoadTrip()
    {
        Clips = true;
        Add(new Background(Background.Home));
        Pass(["cloud", "balloon", "cloud"], size: 190, above: 620, speed: 26);
        Pass(["mountain", "snow-mountain", "mountain"], size: 460, above: 70, speed: 46);
        Add(new Meadow());
        Pass(["hotel", "palm", "mosque", "houses", "tree", "classical-building", "ferris-wheel"], size: 290, above: -10, speed: 150);
        car = Add(new Image("jeep") { Place = Place.Anchored(0.5f, Ground, 210, 210, y: 110) });
        Pass(["evergreen-tree", "cactus", "camel", "potted-plant"], size: 170, above: -230, speed: 260);
    }

    /// <summary>A line of pictures that follow each other without end.</summary>
    void Pass(string[] pictures, float size, float above, float speed)
    {
        var distance = Math.Max(size * 1.35f, (Host.CanvasWidth + 2 * size) / pictures.Length);
        foreach (var (index, name) in pictures.Index())
        {
            var picture = Add(new Image(name) { Place = Place.Anchored(0, Ground, size, size, y: -above - size / 2) });
            passing.Add((picture, index * distance, speed, pictures.Length * distance));
        }
    }

    protected override void OnEnabled()
    {
        drive ??= Tween.Value(this, 0, 3600, 3600, Show, Ease.Linear).Repeat().OnRealTime();
        drive.Resume();
    }

    protected override void OnDisabled() => drive?.Pause();

    void Show(float seconds)
    {
        foreach (var (picture, start, speed, lap) in passing)
        {
            var way = (start - seconds * speed) % lap;
            picture.Offset = new Vector2((way < 0 ? way + lap : way) - picture.Size.X / 2, 0);
        }

        car.Offset = new Vector2(0, -6 * MathF.Abs(MathF.Sin(seconds * 9)));
        car.Turn = 1.2f * MathF.Sin(seconds * 4.5f);
    }

    sealed class Meadow : Node
    {
        static readonly Brush grass = new(Color.Parse("#A9DCC3"), Color.Parse("#4E9C86"));

        public Meadow() => Place = new Place(new Extent(0, 0, 1, 0), new Extent(Ground, 0, 1, 0));

        protected override void Draw(Painter painter)
        {
            painter.Fill(new Rect(0, 0, Size.X, Size.Y), grass);
            painter.Fill(new Rect(0, 120, Size.X, 120), Look.Ink.Fade(0.75f));
            for (var x = 30f; x < Size.X; x += 180)
                painter.Fill(new Rect(x, 174, 90, 12), Look.Cream.Fade(0.8f), 6);
        }
    }
}

namespace Brelta.Client;

/// <summary>What a button of the home screen can carry. Each marker has a place of its own, so that all fit at once.</summary>
public sealed class HomeMarkers : Node
{
    /// <summary>Something waits there.</summary>
    public readonly Badge badge = new() { Active = false, Most = 9999 };

    /// <summary>A milestone's reward has not been fetched.</summary>
    public readonly Node safepoint = new Medal { Active = false, Place = Place.TopStart(58, 58, -16, -18) };

    /// <summary>The feature has just opened to the player.</summary>
    public readonly Node news = new Chip(Tone.Red, new TextPrefab("home.new")) { Active = false, Place = Place.BottomCenter(88, 38, y: -26) };

    readonly TextPrefab neededLevel = new();
    readonly Chip padlock;

    public HomeMarkers()
    {
        (Floats, Layer) = (true, 1);
        padlock = new Chip(Tone.White, new Image("lock") { Width = 34, Height = 34 }, neededLevel) { Active = false, Place = Place.TopEnd(92, 50, -22, -16) };
        Add(badge, safepoint, news, padlock);
    }

    /// <summary>The level at which the feature opens; none once it is open.</summary>
    public int? LockedUntil
    {
        get;
        set
        {
            (field, padlock.Active) = (value, value is not null);
            neededLevel.SetText($"{value}");
        }
    }

    sealed class Chip : Row
    {
        readonly Tone tone;

        public Chip(Tone tone, params Node[] parts)
        {
            (this.tone, Along, Gap, Children) = (tone, Align.Center, 6, parts);
            foreach (var letters in parts.OfType<TextPrefab>())
                (letters.FontSize, letters.Weight, letters.Color, letters.LineHeight) = (parts.Length > 1 ? Look.Small : Look.Tiny, Weight.Bold, tone.Text, 1.2f);
        }

        protected override void Draw(Painter painter)
        {
            painter.Fill(Area, Color.White, Size.Y / 2);
            painter.Fill(Area.Grown(-3), tone.Body, Size.Y / 2 - 3);
        }
    }

    sealed class Medal : Node
    {
        public Medal() => Add(new Image("gift") { Place = Place.Fill(11) });

        protected override void Draw(Painter painter)
        {
            painter.Circle(Size / 2, Size.X / 2, Color.White);
            painter.Circle(Size / 2, Size.X / 2 - 4, Tone.Blue.Body);
        }
    }
}

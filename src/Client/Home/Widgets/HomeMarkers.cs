namespace Brelta.Client;

/// <summary>What a button of the home screen can carry. Each marker has a place of its own, so that all fit at once.</summary>
public sealed class HomeMarkers : Node
{
    /// <summary>Something waits there.</summary>
    public readonly Badge badge = new() { Active = false, MaxCount = 9999 };

    /// <summary>A milestone's reward has not been fetched.</summary>
    public readonly Node safepoint = new Medal { Active = false, Place = Place.TopStart(58, 58, -16, -18) };

    /// <summary>The feature has just opened to the player.</summary>
    public readonly Node news = new Chip(Tone.Red, new TextPrefab("home.new")) { Active = false, Place = Place.BottomCenter(88, 38, y: -26) };

    public readonly LevelLock padlock = new();

    public HomeMarkers()
    {
        Floats = true;
        Layer = 1;
        Add(badge, safepoint, news, padlock);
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

namespace Brelta.Client;

/// <summary>A tile of the film. Its lower edge takes the colour of whoever bought it.</summary>
sealed class FilmTile : Node
{
    readonly string picture;
    readonly Color group;

    public FilmTile(string picture, Color group)
    {
        this.picture = picture;
        this.group = group;
        Place = TutorialFilm.Around(110, 150);
    }

    /// <summary>From 0 to 1, while the mark comes out.</summary>
    public float Owned { get; set { field = value; Redraw(); } }

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area.MovedBy(new(0, 6 + 26 * Owned)), Owned > 0 ? Look.Blue : Look.Shadow, 18);
        painter.Fill(Area, new Brush(Color.White, Look.Cream), 18);
        painter.Fill(new Rect(8, 8, Size.X - 16, 26), group, 10);
        painter.Picture(Host.Content.Picture(picture), new Rect(16, 54, Size.X - 32, Size.X - 32));
    }

    protected override Rect DrawnArea => new(0, 0, Size.X, Size.Y + 34);
}

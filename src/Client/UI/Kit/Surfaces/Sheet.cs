namespace Brelta.Client;

/// <summary>
/// The paper of popups: a coloured header, whose picture looks out of it, above whatever stands in it.
/// <code>new Sheet("home.retry", Look.Blue, "castle") { Width = 860, Children = [text, button] }</code>
/// </summary>
public class Sheet : Column
{
    const float PictureSize = 170;

    static readonly Brush paper = new(Look.Cream, Look.DeepCream);

    readonly float headerHeight;

    /// <param name="title">The key of its title; null for a title that is set later on <see cref="Title"/>.</param>
    /// <param name="picture">Stands on the upper edge, half outside.</param>
    public Sheet(string? title, Color color, string? picture = null)
    {
        Blocks = true;
        var titleTop = picture is null ? 24 : PictureSize / 2 + 8;
        headerHeight = titleTop + 108;
        Title = Add(new TextPrefab(title, Look.Title)
        {
            Weight = Weight.Bold,
            Color = Color.White,
            Align = TextAlign.Center,
            MinFontSize = Look.Body,
            Floats = true,
            Place = Place.Top(90, sides: 110, y: titleTop),
        });
        if (picture is not null)
            Picture = Add(new Image(picture) { Floats = true, Place = Place.TopCenter(PictureSize, PictureSize, y: -PictureSize / 2) });
        Gap = 24;
        Padding = new Edges(50, headerHeight + 36, 50, 44);
        HeaderColor = color;
    }

    public Color HeaderColor
    {
        get;
        set
        {
            field = value;
            Title.Shadow = Color.Mix(value, Color.Black, 0.35f);
            Redraw();
        }
    }

    public TextPrefab Title { get; }

    public Image? Picture { get; }

    /// <summary>Adds the cross in the corner.</summary>
    public IconButton AddCloseButton() => Add(new IconButton("icon-close", Tone.Red, 88) { Floats = true, Place = Place.TopEnd(88, 88, 20, 20) });

    protected override void Draw(Painter painter)
    {
        painter.Shadow(Area.MovedBy(new(0, 16)), Look.SheetRadius, 60, Look.Shadow);
        painter.Clip(Area, Look.SheetRadius);
        painter.Fill(Area, paper);
        painter.Fill(Area with { Height = headerHeight }, new Brush(Color.Mix(HeaderColor, Color.White, 0.12f), HeaderColor));
        painter.Fill(new Rect(0, headerHeight, Size.X, 10), new Brush(Look.Shadow.Fade(0.45f), Look.Shadow.Fade(0)));
        painter.EndClip();
    }

    protected override Rect DrawnArea => Area.Grown(80);
}

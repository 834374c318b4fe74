using System.Numerics;

namespace Brelta.Client;

/// <summary>A player's picture in a coloured ring, with the level on its edge.</summary>
public class Avatar : Node
{
    readonly LevelMark mark = new() { Active = false };
    readonly float size;

    public Avatar(string? picture, float size = 140)
    {
        this.size = size;
        Width = size;
        Height = size;
        Face = Add(new Image { Place = Place.Fill(size * 0.13f) });
        if (picture is not null)
            Face.Picture = Host.Content.Picture(picture);
        mark.Place = Place.BottomEnd(size * 0.38f, size * 0.32f, -size * 0.04f, -size * 0.02f);
        mark.Letters.FontSize = size * 0.2f;
        Add(mark);
    }

    public Image Face { get; }

    /// <summary>The colour of the seat, or of what the player has earned.</summary>
    public Color Ring { get; set { field = value; Redraw(); } } = Look.Gold;

    /// <summary>An ornament around the ring, a little larger than the avatar and behind the level. Null shows the plain ring.</summary>
    public Node? Frame
    {
        get;
        set
        {
            field?.Destroy();
            field = value;
            if (value is not null)
                Insert(Face.SiblingIndex + 1, value).Place = Place.Fill(-size * 0.12f);
        }
    }

    /// <summary>Null hides the mark.</summary>
    public int? Level
    {
        get;
        set
        {
            field = value;
            mark.Active = value is not null;
            mark.Letters.SetText(value?.ToString());
        }
    }

    protected override void Draw(Painter painter) => painter.Kept((nameof(Avatar), Ring, size), Area, () =>
    {
        painter.Circle(Area.Center, size / 2, Ring);
        painter.Circle(Area.Center, size * 0.44f, new Brush(Look.Cream, Look.DeepCream));
    });

    sealed class LevelMark : Node
    {
        public LevelMark() => Add(Letters);

        public TextPrefab Letters { get; } = new() { Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center };

        protected override void Draw(Painter painter) => painter.Fill(Area, Look.Night, Size.Y / 2);
    }
}

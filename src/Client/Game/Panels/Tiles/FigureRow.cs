using System.Numerics;

namespace Brelta.Client;

/// <summary>A figure with its name, such as a rent. It can replace an older one, count twice, or be the one that matters now.</summary>
sealed class FigureRow : RowCard
{
    readonly TextPrefab figure = new(fontSize: 42) { Weight = Weight.Bold, Color = Look.Price };
    readonly StruckText before = new() { Active = false };
    readonly Chip chip = new() { Active = false };

    public FigureRow(string picture, string key)
    {
        Name = key;
        Height = 70;
        Line.Add(new Image(picture) { Width = 54, Height = 54 }, new TextPrefab(key) { Grow = 1, MinFontSize = Look.Tiny }, chip, before, figure);
    }

    public string Value { set => figure.SetText(value); }

    public int Number { set => Value = LocalizationManager.FormatNumber(value); }

    /// <summary>Framed in gold.</summary>
    public bool Pointed { get; set { field = value; Redraw(); } }

    /// <summary>A word about the figure on a red ground: how much is saved, or that it counts twice.</summary>
    public string? Note { set => chip.Say(value); }

    /// <summary>The figure that no longer holds, struck out.</summary>
    public int? Before
    {
        set
        {
            before.Active = value is not null;
            before.SetText(LocalizationManager.FormatNumber(value ?? 0));
        }
    }

    protected override void Draw(Painter painter)
    {
        base.Draw(painter);
        if (Pointed)
            painter.Outline(Area, Look.Gold, 6, Look.RowRadius);
    }

    sealed class StruckText() : TextPrefab(fontSize: Look.Small)
    {
        protected override void Draw(Painter painter)
        {
            base.Draw(painter);
            painter.Line(new Vector2(-4, Size.Y * 0.58f), new Vector2(Size.X + 4, Size.Y * 0.42f), Look.Red, 5);
        }
    }

    sealed class Chip : Node
    {
        readonly TextPrefab letters = new(fontSize: Look.Small) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center };

        public Chip()
        {
            Width = 96;
            Height = 52;
            Add(letters);
        }

        public void Say(string? text)
        {
            Active = text is not null;
            letters.SetText(text);
        }

        protected override void Draw(Painter painter) => painter.Fill(Area, Look.Red, Size.Y / 2);
    }
}

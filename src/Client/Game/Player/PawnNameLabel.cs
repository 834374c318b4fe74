namespace Brelta.Client;

/// <summary>Whose pawn it is, on a pill in the team's colour: two pawns of a team differ in little else.</summary>
sealed class PawnNameLabel : Node
{
    readonly Label name = new("", Look.Tiny) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, MaxLines = 1, Place = Place.Fill(10, 0) };

    public PawnNameLabel()
    {
        Place = Place.TopCenter(130, 36, y: -40);
        Add(name);
    }

    public Color TeamColor { get; set { field = value; Redraw(); } }

    public string PlayerName { set => name.Text = RichText.Escape(value); }

    protected override void Draw(Painter painter) => painter.Fill(new Rect(0, 0, Size.X, Size.Y), Color.Mix(TeamColor, Look.Ink, 0.2f), Size.Y / 2);
}

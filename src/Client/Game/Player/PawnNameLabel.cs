namespace Brelta.Client;

/// <summary>
/// Whose pawn it is, on a pill in the team's colour: two pawns of a team differ in little else. It hangs on the pawn's
/// lower edge, where it hides no name of a tile.
/// </summary>
sealed class PawnNameLabel : Node
{
    readonly TextPrefab name = new(fontSize: Look.Tiny) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, MaxLines = 1, MinFontSize = 18, Place = Place.Fill(8, 0) };

    public PawnNameLabel()
    {
        Place = Place.BottomCenter(112, 30, y: -4);
        Add(name);
    }

    public Color TeamColor { get; set { field = value; Redraw(); } }

    public string PlayerName { set => name.SetPlayerText(TextFilter.Clean(value)); }

    protected override void Draw(Painter painter) => painter.Fill(Area, Color.Mix(TeamColor, Look.Ink, 0.2f), Size.Y / 2);
}

using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// Whose pawn it is, on a pill in the team's colour: two pawns of a team differ in little else. It lies on the frame
/// of the board, where it hides nothing of a tile.
/// </summary>
sealed class PawnNameLabel : Node
{
    const float heightOffset = 38;

    readonly TextPrefab nameText = new(fontSize: Look.Tiny) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, MaxLines = 1, MinFontSize = 18, Place = Place.Fill(8, 0) };

    public PawnNameLabel()
    {
        Place = Place.Center(112, 28);
        Add(nameText);
    }

    /// <param name="outward">From the pawn to the frame; zero hides the name.</param>
    public void StandTowards(Vector2 outward)
    {
        Alpha = outward == Vector2.Zero ? 0 : 1;
        Offset = outward * heightOffset;
        Turn = outward.X * 90;
    }

    public Color TeamColor { get; set { field = value; Redraw(); } }

    public string PlayerName { set => nameText.SetPlayerText(TextFilter.Clean(value)); }

    protected override void Draw(Painter painter) => painter.Fill(Area, Color.Mix(TeamColor, Look.Ink, 0.2f), Size.Y / 2);
}

/*
 * Draws a pawn as a white disc with a ring in its seat's colour and a picture inside; its place
 * comes from TutorialFilm.Around, so the film moves it by its middle.
 */
namespace Brelta.Client;

/// <summary>A pawn of the film.</summary>
sealed class FilmPawn : Node
{
    readonly string sign;
    readonly Color seat;

    public FilmPawn(string sign, Color seat)
    {
        this.sign = sign;
        this.seat = seat;
        Place = TutorialFilm.Around(96, 96);
    }

    protected override void Draw(Painter painter)
    {
        painter.Shadow(Area.MovedBy(new(0, 5)), Size.X / 2, 14, Look.Shadow);
        painter.Circle(Area.Center, Size.X / 2, Color.White);
        painter.Ring(Area.Center, Size.X / 2, seat, 9);
        painter.Picture(Host.Content.Picture(sign), Area.Grown(-20));
    }

    protected override Rect DrawnArea => base.DrawnArea.Grown(24);
}

using System.Numerics;

namespace Brelta.Client;

public partial class Pawn
{
    const float WindUp = 22;
    const float KickHeight = 190;
    const float RestingTurn = 22;

    /// <summary>Kicks the pawn off the board, head over heels, to where broke pawns rest: in a place of their own, else beside the die.</summary>
    public async Task KickOffBoard(Node? restingPlace, Node die)
    {
        DetachFromBoardTile();
        Host.Tweens.Kill(this);
        Scale = new Vector2(baseScale);
        await Kick(OffsetAt((restingPlace ?? die).ScreenRect.Center) - Offset);
        Rest(restingPlace);
    }

    /// <summary>Lays the pawn of a seat that went broke earlier where broke pawns rest, without the kick.</summary>
    public void RestOffBoard(Node? restingPlace)
    {
        DetachFromBoardTile();
        Turn = RestingTurn;
        Active = restingPlace.IsAlive();
        Rest(restingPlace);
    }

    void DetachFromBoardTile()
    {
        LeaveTile();
        finalTile = null;
    }

    void Rest(Node? place)
    {
        if (!place.IsAlive())
            return;
        place.Add(this);
        Offset = Vector2.Zero;
    }

    Sequence Kick(Vector2 way)
    {
        if (way.Length() < 10)
            way = new Vector2(120, -40);
        var rest = Offset + way;
        return new Sequence(this)
            .Add(this.PunchScale(0.35f, 0.12, elasticity: 0.9f))
            .Call(() => AudioManager.Play("Kick"))
            .Add(this.MoveBy(-Vector2.Normalize(way) * WindUp, 0.12, Ease.InQuad))
            .With(this.ScaleTo(new Vector2(1.15f, 0.75f) * baseScale, 0.12))
            .Call(() => Scale = new Vector2(baseScale))
            .Add(this.JumpTo(rest, KickHeight, 0.75))
            .With(this.TurnTo(3 * 360 + RestingTurn, 0.75))
            .With(this.PunchScale(0.45f, 0.22, elasticity: 0.85f))
            .Add(this.PunchOffset(new Vector2(0, 15), 0.12, vibrato: 12, elasticity: 0.7f));
    }
}

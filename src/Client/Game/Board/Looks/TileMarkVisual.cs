using System.Numerics;

namespace Brelta.Client;

/// <summary>The mark in its owner's colour. It lies hidden under the tile and comes out towards the middle of the board.</summary>
public sealed partial class TileMarkVisual : Node
{
    const double OutSeconds = 0.35;
    const double BackSeconds = 0.2;

    readonly Vector2 ownedPose;
    Tween? move;
    Action? arrived;

    /// <param name="way">From under the tile to where it is seen.</param>
    public TileMarkVisual(Vector2 way) => ownedPose = way;

    public bool IsMoving => move is { IsRunning: true };

    public bool IsAtOwnedPose => !IsMoving && Offset == ownedPose;

    public void Put(bool isOwned)
    {
        Interrupt();
        Offset = isOwned ? ownedPose : Vector2.Zero;
    }

    /// <summary>Tells once when it has arrived, also when it is sent elsewhere on the way.</summary>
    public void Move(bool isOwned, Action? onComplete)
    {
        Interrupt();
        arrived = onComplete;
        move = isOwned ? this.MoveTo(ownedPose, OutSeconds, Ease.OutBack) : this.MoveTo(Vector2.Zero, BackSeconds, Ease.InCubic);
        move.Then(Interrupt);
    }

    void Interrupt()
    {
        // Whoever is told may send it on at once.
        while (move is not null || arrived is not null)
        {
            var (moving, call) = (move, arrived);
            (move, arrived) = (null, null);
            moving?.Kill();
            call?.Invoke();
        }
    }
}

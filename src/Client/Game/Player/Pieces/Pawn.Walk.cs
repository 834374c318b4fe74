using System.Numerics;

namespace Brelta.Client;

public partial class Pawn
{
    const double moveConstDuration = 0.2;
    const double delayBetweenMoves = 0.03;
    const double JailHopSeconds = 0.1;

    /// <summary>When the foot touches the tile, counted from the start of the hop.</summary>
    const float StepDelay = 0.1f;
    const float JailStepDelay = 0.09f;
    const float jumpHeight = 34;

    /// <summary>Counts the walks that were broken off, so that each of them notices.</summary>
    int stops;

    /// <summary>Walks so many tiles along the ring; to jail without hops, money or noise.</summary>
    public void MoveAlongTiles(List<Tile> allTiles, int steps, bool jail)
    {
        if (player is not { } seat)
            return;
        var start = finalTile is null ? -1 : allTiles.IndexOf(finalTile);
        Tile[] path = [.. Enumerable.Range(1, steps).Select(step => allTiles[(start + step) % allTiles.Count])];
        LeaveTile();
        seat.OnWalkStarted();
        seat.SetUnCompletedAction(jail ? seat.OnReachJail : () => seat.OnLandOnTile(path[^1]));
        Run(() => jail ? WalkToJail(seat, path) : Walk(seat, path));
    }

    /// <summary>Breaks a walk off where it is, without a landing.</summary>
    public void StopWalking()
    {
        stops++;
        Host.Tweens.Kill(this);
    }

    async Task Walk(Player seat, Tile[] path)
    {
        var stopsBefore = stops;
        foreach (var tile in path)
        {
            tile.StepOn(seat, StepDelay);
            await this.JumpTo(OffsetTo(tile), jumpHeight, moveConstDuration);
            if (stops != stopsBefore)
                return;
            AudioManager.Play("Pawn");
            if (tile == path[^1])
                break;
            SetTile(tile, isfinal: false);
            await RealSeconds(delayBetweenMoves);
            if (stops != stopsBefore)
                return;
        }

        SetTile(path[^1], isfinal: true);
        seat.OnLandOnTile(path[^1]);
        seat.OnWalkEnded();
    }

    async Task WalkToJail(Player seat, Tile[] path)
    {
        var stopsBefore = stops;
        foreach (var tile in path)
        {
            tile.StepOn(seat, JailStepDelay);
            await this.MoveTo(OffsetTo(tile), JailHopSeconds, Ease.Linear);
            if (stops != stopsBefore)
                return;
            if (tile == path[^1])
                break;
            SetTile(tile, isfinal: false);
            seat.OnJailPathHopAck(tile);
        }

        seat.OnReachJail();
        SetTile(path[^1], isfinal: true);
        seat.OnWalkEnded();
    }

    Vector2 OffsetTo(Tile tile) => OffsetAt(tile.container.ScreenRect.Center);
}

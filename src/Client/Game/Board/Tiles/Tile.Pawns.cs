using System.Numerics;

namespace Brelta.Client;

// The pawns that stand on the tile. They share its room: each shrinks, and they stand side by side.
public partial class Tile
{
    const float PawnSlideSeconds = 0.2f;

    /// <summary>Several pawns at a side of the board need the whole height of the tile, and step out onto the frame for it.</summary>
    const float SharedStepOut = 14;
    const string PawnSlide = "slot";

    /// <summary>In the order in which they came.</summary>
    public readonly List<Pawn> ownedPawns = [];

    /// <summary>Where pawns stand. The board puts it above all tiles.</summary>
    public readonly Node container = new() { Name = "Pawns" };

    public int OwnedPawnsCount => ownedPawns.Count;

    public bool IsOwningPawn(Pawn pawn) => ownedPawns.Contains(pawn);

    /// <summary>Takes a pawn for good, or for a moment on its way.</summary>
    public void MoveToTile(Pawn pawn, bool isFinal)
    {
        Host.Tweens.Kill(pawn, PawnSlide);
        if (!isFinal)
        {
            container.Parent?.Add(pawn);
            pawn.Offset = pawn.OffsetAt(container.ScreenRect.Center);
            return;
        }

        container.Add(pawn);
        pawn.Offset = Vector2.Zero;
        PruneStaleOwnedPawns();
        if (!IsOwningPawn(pawn))
            ownedPawns.Add(pawn);
        RefreshOccupancy();
    }

    public void DisOwnPawn(Pawn pawn)
    {
        Host.Tweens.Kill(pawn, PawnSlide);
        ownedPawns.Remove(pawn);
        pawn.SetScale(1);
        RefreshOccupancy();
    }

    void RefreshOccupancy()
    {
        RefreshPawnScales();
        UpdatePawnLayers();
        SpreadPawns(animate: true);
        UpdateOccupancyLight();
        tileUI?.ShowPawns(ownedPawns.Count);
    }

    public void RefreshPawnScales()
    {
        PruneStaleOwnedPawns();
        foreach (var pawn in StandingPawns)
        {
            pawn.SetScale(ownedPawns.Count);
            pawn.PlaceName();
        }
    }

    IEnumerable<Pawn> StandingPawns => ownedPawns.Where(pawn => pawn.Parent == container);

    /// <summary>Later pawns stand in front of earlier ones, the own one in front of all, and prisoners behind the bars of the jail.</summary>
    public void UpdatePawnLayers()
    {
        for (var i = 0; i < ownedPawns.Count; i++)
        {
            var pawn = ownedPawns[i];
            pawn.SetLayerIndex(LayerOf(pawn, i));
        }

        int LayerOf(Pawn pawn, int place) =>
            pawn.player is { isInJail: true } ? place - ownedPawns.Count
            : pawn.IsMine ? ownedPawns.Count + 1
            : place + 1;
    }

    public void PruneStaleOwnedPawns() => ownedPawns.RemoveAll(pawn => !pawn.IsAlive() || pawn.GetFinalTile() != this);

    public void ClearPawnOccupancyRegistry() => ownedPawns.Clear();

    public void RegisterPawnForOccupancy(Pawn? pawn)
    {
        if (!pawn.IsAlive() || pawn.player?.isMoving == true)
            return;
        PruneStaleOwnedPawns();
        if (pawn.finalTile == this && !ownedPawns.Contains(pawn))
            ownedPawns.Add(pawn);
    }

    /// <summary>Puts the pawns in the order of the seats after a reconnect, when nobody knows who came first.</summary>
    public void ApplyReconnectMultiPawnLayoutIfNeeded()
    {
        ownedPawns.RemoveAll(pawn => !pawn.IsAlive());
        if (ownedPawns.Count < 2)
            return;
        SortOwnedPawnsForLayout();
        UpdatePawnLayers();
        SpreadPawns(animate: false);
        tileUI?.ShowPawns(ownedPawns.Count);
    }

    public void SortOwnedPawnsForLayout()
    {
        var sorted = ownedPawns.OrderBy(pawn => pawn.GetOwnerPlayer()?.id ?? 0).ToList();
        ownedPawns.Clear();
        ownedPawns.AddRange(sorted);
    }

    void SpreadPawns(bool animate)
    {
        if (tileUI is null)
            return;
        for (var i = 0; i < ownedPawns.Count; i++)
        {
            var pawn = ownedPawns[i];
            if (pawn.Parent != container)
                continue;
            var slot = SlotOf(i);
            Host.Tweens.Kill(pawn, PawnSlide);
            if (animate && pawn.Offset != slot)
                pawn.MoveTo(slot, PawnSlideSeconds).Named(PawnSlide);
            else
                pawn.Offset = slot;
        }
    }

    /// <summary>Pawns line up along the edge of the board, where they leave the price free.</summary>
    internal Vector2 SlotOf(int index)
    {
        var along = ResolveReconnectPawnSlotSpacing(ownedPawns.Count, container.Size.X) * (index - (ownedPawns.Count - 1) / 2f);
        if (tileUI is not { Outward.X: not 0 and var outward })
            return new Vector2(along, 0);
        return ownedPawns.Count < 2 ? Vector2.Zero : new Vector2(outward * SharedStepOut, BoardRing.PawnAboveMiddle + along);
    }

    /// <summary>The distance between the middles of neighbouring pawns in a row of this length.</summary>
    public static float ResolveReconnectPawnSlotSpacing(int pawnCount, float rowLength)
    {
        const float UsedShare = 0.72f, UsedWithoutRow = 86.4f, MinSpacing = 28, MaxSpacing = 52;
        if (pawnCount < 2)
            return 0;
        return Math.Clamp((rowLength > 0.01f ? rowLength * UsedShare : UsedWithoutRow) / pawnCount, MinSpacing, MaxSpacing);
    }

    /// <summary>The light of the metro burns while somebody waits there.</summary>
    public void UpdateOccupancyLight()
    {
        if (GetTileType() == TileType.Metro)
            tileUI?.SetOccupancyLight(ownedPawns.Count > 0);
    }
}

namespace Brelta.Client;

// The tiles that stay bright while a card darkens the board.
public partial class BoardManager
{
    /// <summary>What the ring of tiles leaves free, also between the houses that stand out over its edge, as a share of the board.</summary>
    const float MiddleShare = 0.62f;

    Rect Middle
    {
        get
        {
            var board = tiles[0].ScreenRect.With(tiles[tiles.Count / 2].ScreenRect);
            return Rect.Around(board.Center, board.Size * MiddleShare);
        }
    }

    /// <summary>
    /// Has each open card make room for the tiles that it is about, and lifts those of the front-most one out of the dark. They lie in front
    /// of all cards, so those of a card behind go back until it is in front again. Also closes the panels that raised money, once there is enough.
    /// </summary>
    public void ArrangeCards()
    {
        CloseWhatRaisedMoney();
        Dictionary<Tile, Action?> lit = [];
        foreach (var card in GameUICache.OpenCards.ToArray())
            lit = MakeRoomBeside(card);
        foreach (var tile in tiles)
            tile.tileUI?.SetBroughtToFront(lit.TryGetValue(tile, out var press), press);
    }

    /// <summary>Places a card, and names the tiles that can be seen beside it, with what a press on each does.</summary>
    Dictionary<Tile, Action?> MakeRoomBeside(GameUIPopup card)
    {
        Dictionary<Tile, Action?> lit = [];
        if (card.Debt is { IsInReach: true, Seat: { } debtor })
        {
            // In an upright window it would cover most of the tiles that the player is to press.
            card.Frame!.DrawBackInto(Middle, card.Frame.Body is Sheet { Picture: not null } ? TilePopup.PictureAbove : 0);
            foreach (var tile in debtor.TilesThatBringMoney)
                lit[tile] = () => OpenToRaiseMoney(tile, debtor);
            if (card.Subject is { } owed)
                lit.TryAdd(owed, null);
            return lit;
        }

        if (card.Subject is not { } subject)
            card.Frame!.StandInMiddle();
        else if (card.Frame!.KeepClearOf(subject.ScreenRect, TilePopup.PictureAbove))
            lit[subject] = null;
        return lit;
    }

    /// <summary>Leads at once to where its buildings are sold, else to its card, on which it can be put in loan.</summary>
    public void OpenToRaiseMoney(Tile tile, Player seat)
    {
        if (tile.HasAnyDevelopment)
            ShowColorSetPanel(tile.GetTileColor(), seat);
        else
            tileDetailBoughtPanel?.ShowTile(tile);
    }
}

/*
 * Gives panel tests one match to play on. Begin has to run first, because Match is null until then
 * and the helpers for tiles, auctions, refusals and disposal go through it. It builds the match,
 * adds the popup canvas to the tree and starts the turn, after which a test hands out tiles,
 * fetches panels from the cache and presses their buttons.
 */
namespace Brelta.Client.Tests;

/// <summary>A table whose panels can be opened and pressed.</summary>
public abstract class PanelFixture : IDisposable
{
    private protected MatchFixture Match { get; private set; } = null!;

    private protected Player Me => Match.Me;

    private protected void Begin(GameMode mode, GameDifficulty difficulty = GameDifficulty.Simple)
    {
        Match = new MatchFixture(mode, difficulty);
        Match.Root.Add(new PopupUICanves());
        Match.Manager.StartTurn();
    }

    private protected static T Panel<T>() where T : GameUIPopup => GameUICache.GetOrLoadSync<T>()!;

    private protected Tile Own(int tileId, Player? owner = null)
    {
        var tile = Match.Board.GetTileById(tileId)!;
        tile.BuyTile(owner ?? Me, animateVisual: false);
        return tile;
    }

    /// <summary>Somebody offers the first street to everybody.</summary>
    private protected AuctionManager Auction(int starter)
    {
        var auctions = Match.Manager.auctionManager = Match.Manager.Add(new AuctionManager());
        auctions.Initialize(Match.Manager, Match.Board, Match.Manager.playerList, Match.Manager.isOnline);
        // Tile 1 alone is marked for auction, and the assert below ends the test here if the
        // auction does not start.
        auctions.ApplyAuctionTileSelection([1]);
        Assert.True(auctions.TryStartAuction(Match[starter], Match.Board.GetTileById(1), serverMessage: false));
        return auctions;
    }

    /// <summary>The refusal that the player reads, as its key.</summary>
    private protected void AssertRefused(string key) => Assert.Equal(LocalizationManager.Get(key), Match.Refusal);

    public void Dispose()
    {
        Match.Dispose();
        GC.SuppressFinalize(this);
    }
}

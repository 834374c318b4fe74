/*
 * Sets what a panel for building on and selling from one color group must offer, with the
 * callbacks and permissions handed in by the caller, and turns a tile color into its localized
 * name.
 */
namespace Brelta.Client;

/// <summary>Builds on a group of streets.</summary>
public abstract class TileColorSetPanel : GameUIPopup
{
    /// <summary>The server was asked and has not answered.</summary>
    public bool awaitingServerAction;

    /// <summary>
    /// The names don't follow the enum: Cyan reads as light blue and Blue as dark blue. A color
    /// without a line of its own reads as colorless.
    /// </summary>
    public static string GetColorDisplayName(TileColor color) => LocalizationManager.Get(color switch
    {
        TileColor.Brown => "game.brown",
        TileColor.Cyan => "game.light_blue",
        TileColor.Pink => "game.pink",
        TileColor.Blue => "game.dark_blue",
        TileColor.Orange => "game.orange",
        TileColor.Green => "game.green",
        TileColor.Purple => "game.purple",
        _ => "game.colorless",
    });

    public abstract void Show(TileColor color, IReadOnlyList<Tile> tiles, Player owner, Action buildHouse, Action buildHotel, Action sell, bool canBuildHouse, bool canBuildHotel, bool canSell);
    public abstract void Refresh(IReadOnlyList<Tile> tiles, Player owner, bool canBuildHouse, bool canBuildHotel, bool canSell);
    public abstract void OnServerDevelopmentResult(bool success);
    public abstract void RefreshIfOpenForBankRentRule();
}

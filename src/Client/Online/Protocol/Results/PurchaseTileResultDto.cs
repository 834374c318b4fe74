using System.Text.Json;

namespace Brelta.Client;

/// <summary>What came of an attempt to buy a tile that was on offer. Numbers that the server left out are -1.</summary>
public sealed class PurchaseTileResultDto : ServerRefusal
{
    public bool success;
    public string requestId = "";
    public int tileId = -1;
    public int price;

    /// <summary>The buyer's global seat, for a result without a user id.</summary>
    public int playerIndex = -1;

    public string buyerUserId = "";
    public string sellerUserId = "";
    public int buyerMoney = -1;
    public int sellerMoney = -1;

    public bool IsOfferGone => new[] { error, error_key }.Contains("OFFER_NOT_FOUND", StringComparer.OrdinalIgnoreCase);

    /// <exception cref="JsonException">The text is something else.</exception>
    public static PurchaseTileResultDto Parse(string rawJson)
    {
        var state = FlatMessage.From(Wire.Parse(rawJson));
        var result = Read<PurchaseTileResultDto>(state);
        result.success = state.Flag("success");
        result.requestId = state.Text("requestId", "request_id") ?? "";
        result.tileId = AuthoritativeWireInt.Read(state, "tileId", "tile_id");
        result.price = state.Int("price") ?? 0;
        result.playerIndex = AuthoritativeWireInt.Read(state, "playerIndex", "player_index");
        result.buyerUserId = state.Text("buyerUserId", "buyer_user_id") ?? "";
        result.sellerUserId = state.Text("sellerUserId", "seller_user_id") ?? "";
        result.buyerMoney = AuthoritativeWireInt.Read(state, "buyerMoney", "buyer_money");
        result.sellerMoney = AuthoritativeWireInt.Read(state, "sellerMoney", "seller_money");
        return result;
    }
}

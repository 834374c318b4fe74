/*
 * Checks how Handler and Loader read what the shop gets from the server: collections, packs,
 * prices and offers. Replies are set with Server.Answer and used in order, Finish runs the call,
 * and Server.Sent and Warnings show what was asked and what was logged. Many cases mix good and
 * broken entries, where the good ones must survive. The last test goes through a store from
 * NewStore, which keeps offers between fetches.
 */
namespace Brelta.Client.Tests.Shop;

public sealed class ShopCallTests : CallFixture
{
    ServerResult<GetCollectionsStorageResponse> Collections(string? reply)
    {
        Server.Answer("get_collections_storage", reply);
        return Finish(Handler.GetCosmeticCollectionsStorage());
    }

    /// <summary>
    /// In the first case the key x is passed over, the other keys match in any letter case, and
    /// order 1 puts collection 2 ahead of the one without an order. In the second, the unreadable
    /// collectionId gives way to ID, an id of 0 and a bare number are dropped, and sortOrder 0 does
    /// not move collection 3 to the front. A refusal with a blank error still counts as success,
    /// and its empty list gives way to collection_1 beside it; a refusal with a real error does
    /// not.
    /// </summary>
    [Theory]
    [InlineData("{'success':true,'collections':{'Collection_a':{'collectionId':'1','avatarId':5},'collection_b':{'id':2,'avatar':{'id':7},'order':1},'x':{'id':9}}}", true, "2:7 1:5")]
    [InlineData("{'data':{'collections':[{'collectionId':3,'sortOrder':0},{'collectionId':'x','ID':2},{'id':0},7]}}", true, "2:0 3:0")]
    [InlineData("{'success':false,'error':' ','collections':[],'collection_1':{'id':1},'data':{'collection_2':{'id':2}}}", true, "1:0")]
    [InlineData("{'success':false,'error':'closed','collection_1':{'id':1}}", false, "")]
    [InlineData("{'success':true,'collections':{}}", true, "")]
    [InlineData("{'success':true,'collections':5}", false, "")]
    [InlineData("null", false, "")]
    public void CollectionsAreFoundWhereverTheServerPutsThem(string reply, bool success, string found)
    {
        var result = Collections(reply);
        Assert.Equal(success, result.Success);
        Assert.Equal(found, string.Join(' ', result.Data!.collections!.Select(entry => $"{entry.collectionId}:{entry.avatarId}")));
    }

    /// <summary>
    /// An empty mark means unknown, even with the other spelling beside it. A word that cannot be
    /// read does not stop YES from counting, and 0.4 counts as no.
    /// </summary>
    [Theory]
    [InlineData("'available_foreign':'','availableForeign':true", null)]
    [InlineData("'available_foreign':'maybe','availableForeign':'YES'", true)]
    [InlineData("'available_foreign':0.4", false)]
    [InlineData("'availableForeign':false", false)]
    public void TheMarkForPlayersAbroadIsReadAsOperatorsTypeIt(string mark, bool? expected) =>
        Assert.Equal(expected, Collections($"{{'collections':[{{'id':1,{mark}}}]}}").Data!.collections![0].available_foreign);

    [Theory]
    [InlineData(null)]
    [InlineData("<html>")]
    public void SilenceAndRubbishFailWithAReason(string? reply)
    {
        Assert.True(Collections(reply) is { Success: false, Data: null, Error.Length: > 0 });
        Server.Answer("get_inventory_for_user", reply);
        Assert.Equal(new(false, null), Finish(Handler.GetPlayerInventory()));
        // One warning for each of the two calls.
        Assert.Equal(2, Warnings.Count());
    }

    [Fact]
    public void TheRecordThatComesWithACollectionsAvatarIsCompleted()
    {
        // The reply names no player, so the name is filled in from the record passed in, while its
        // 5 coins win over the 9 held before. The error is dropped because the purchase succeeded,
        // and dices sent as an empty object become an empty list.
        Server.Answer("buy_collection_avatar", "{'success':true,'error':'old','updated_metadata':{'coin':5},'inventory':{'avatars':[7],'dices':{}}}");
        var result = Finish(Handler.BuyCollectionAvatar(new PlayerInfo { playerName = "Sara", coin = 9 }, 3));
        Assert.True(result is { Success: true, Error: null, Data: { updated_metadata: { playerName: "Sara", coin: 5 }, inventory: { avatars: [7], dices: [] } } });
        Assert.Equal(["buy_collection_avatar {'collectionId':3}"], Server.Sent);
    }

    [Fact]
    public void TheStoreSellsWhatItCanRead()
    {
        // One reply for each kind of pack, in the order of the calls. The pack with an unreadable
        // price and the null are dropped, the missing second reply empties the gem packs alone,
        // and a booster without a type gets type 2.
        Server.Answer("get_shop_items", "{'a':{'id':1,'price':'dear'},'b':null,'c':{'id':4}}", null, "{'a':{'id':2},'b':{'id':5,'boosterType':3}}");
        var packs = Loader.LoadStoreItems(Finish(Handler.FetchStoreItem()).Data);
        // Cut at the quotes, the fourth piece of a sent call is the value of its first argument.
        Assert.Equal(["coin_packs", "gem_packs", "booster"], Server.Sent.Select(call => call.Split('\'')[3]));
        Assert.True(packs is { coinPacks: [{ id: 4, isBooster: false }], gemPacks: [], boosterPacks: [{ isBooster: true, boosterType: 2 }, { boosterType: 3 }] });
    }

    /// <summary>
    /// The price of 30 is the gem price in the table; the 300 on the item itself is ignored. The
    /// kind must match to the letter, so Avatars finds no price and gives 0.
    /// </summary>
    [Theory]
    [InlineData("avatars", 30)]
    [InlineData("Avatars", 0)]
    public void TheTableAloneSetsPricesWhateverElseIsUnknown(string kind, int price)
    {
        var prices = Loader.LoadPrices(Json(
            $"{{'categories':[{{'kind':'hats'}},{{'kind':'{kind}','rarities':[{{'rarity':'Mythic'}},{{'rarity':'Rare','price':{{'Coin':900,'Gem':30}}}}]}}]}}"));
        var items = Loader.GetShopItems<CosmeticItemData>(
            Json("{'a':{'id':3,'price':300,'Rare':'Rare','price_kind':1},'b':null,'c':{'id':999,'price':300},'d':{'id':4,'Rare':'Mythic'}}"));
        var looks = Loader.GetShopConfigs(["Avatar999", "", "Avatar3"], CosmeticItemKind.avatars);
        // Joins looks and prices into the items, so it runs after all three are loaded. An item
        // without a look stays in the list with no config and a price of 0.
        Loader.SetShopConfigs(items, looks, prices, CosmeticItemKind.avatars);
        Assert.Equal([(3, price), (null, 0)], items.Select(item => (item.config?.ID, item.price)));
        Assert.Single(Warnings, line => line.Contains("Avatar999"));
    }

    [Fact]
    public void OffersAreKeptAndNoFailureReplacesThem()
    {
        var data = NewStore();
        Server.Answer("get_discount_packages", "rubbish", "{'packages':{'a':{'id':2},'b':{'id':1}}}", null, "{'success':false,'packages':[{'id':3}]}");
        int[] Fetch(bool force) => [.. Finish(data.FetchDiscountPackages(force)).Select(offer => offer.id)];
        // Rubbish gives nothing and is not kept, so the second fetch asks again and gets 2 and 1
        // in the server's order. The third is served from the store. The fourth is forced and
        // unanswered, and the kept offers stay. The fifth is refused outright, which empties the
        // list, and the sixth gets that empty list without a call: four calls for six fetches.
        Assert.Equal([[], [2, 1], [2, 1], [2, 1], [], []], new[] { false, false, false, true, true, false }.Select(Fetch));
        Assert.Equal(4, Server.Sent.Count);
    }
}

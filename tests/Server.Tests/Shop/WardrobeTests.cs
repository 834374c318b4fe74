/*
 * Sends shop calls through a bare client to a test server and checks the reply as well as the
 * account behind it. xUnit builds a new instance for each case, so each begins with its own World
 * and untouched players. Buy hands back the raw reply, in which a refusal shows as a code under
 * "error". The offer test needs a chosen date and therefore makes a second World.
 */
using System.Text.Json.Nodes;

namespace Brelta.Server.Tests;

public sealed class WardrobeTests : IDisposable
{
    readonly World world = new();

    public void Dispose() => world.Dispose();

    static JsonNode Buy(BareClient player, string kind, int value) => player.Call("buy_cosmetic_item", new { kind, value });

    [Fact]
    public void APurchaseIsPaidAddedWornAndCounted()
    {
        var sara = world.NewClient();
        var record = Buy(sara, "boards", 2)["updated_metadata"]!;
        Assert.Equal(400, (int)record["coin"]!);
        Assert.Equal(2, (int)record["current_board"]!);
        Assert.Equal(10, (int)record["badges"]!["cosmetic_owned_total"]!);
        // The pack takes the coins from 400 to 100, too few for the dice. Going back to board 1 is
        // free, since the coins still stand at 100 afterwards.
        Buy(sara, "image_sticker_packs", 2);
        Assert.Equal("INSUFFICIENT_BALANCE", (string?)Buy(sara, "dices", 2)["error"]);

        Assert.Equal(1, (int)sara.Call("secure_equip_cosmetic", new { cosmeticKind = "boards", itemValue = 1 })["updated_metadata"]!["current_board"]!);
        Assert.Equal(100, sara.Account.Player.coin);
        Assert.Equal([1, 2], sara.Account.Inventory.image_sticker_packs);
    }

    [Theory]
    [InlineData("buy_cosmetic_item", "dices", 99, "UNKNOWN_ITEM")]
    [InlineData("buy_cosmetic_item", "groupAvatars", 2, "UNKNOWN_ITEM")]
    [InlineData("buy_cosmetic_item", "dices", 1, "ALREADY_OWNED")]
    [InlineData("buy_cosmetic_item", "dices", 7, "NOT_FOR_SALE")]
    [InlineData("buy_cosmetic_item", "avatars", 0, "NOT_FOR_SALE")]
    [InlineData("buy_cosmetic_item", "dices", 17, "NOT_AVAILABLE_IN_REGION")]
    [InlineData("buy_cosmetic_item", "dices", 23, "INSUFFICIENT_BALANCE")]
    [InlineData("secure_equip_cosmetic", "dices", 2, "NOT_OWNED")]
    [InlineData("secure_equip_cosmetic", "text_sticker_packs", 1, "NOT_EQUIPPABLE")]
    public void AForgedRequestChangesNothing(string call, string kind, int id, string error)
    {
        // The player must come from abroad, or the case with dices 17 would not be refused for its
        // region.
        var emma = world.NewClient(region: "en");
        // The account's whole reply is kept as text, so a change in any field of it would show.
        var before = ServerJson.Write(emma.Account.Reply());
        // One body carries the argument names of both calls, which lets the buying and the
        // equipping cases share this line.
        Assert.Equal(error, (string?)emma.Call(call, new { kind, value = id, cosmeticKind = kind, itemValue = id })["error"]);
        Assert.Equal(before, ServerJson.Write(emma.Account.Reply()));
    }

    [Fact]
    public void ACollectionsAvatarNeedsAllThreePartsAndComesOnce()
    {
        var sara = world.NewClient();
        JsonNode Claim() => sara.Call("buy_collection_avatar", new { collectionId = 1 });
        Buy(sara, "frames", 8);
        Buy(sara, "banners", 4);
        // Frame and banner are owned by now, so the refusal names just the logo, as kind and id in
        // one key.
        Assert.Equal("logos_20", (string?)Assert.Single(Claim()["missing"]!.AsArray())!["key"]);

        Buy(sara, "logos", 20);
        Assert.Equal(20, (int)Claim()["avatarId"]!);
        Assert.Equal("ALREADY_OWNED", (string?)Claim()["error"]);
        Assert.Equal(100, sara.Account.Player.coin);
        // Unlike a bought board, the claimed avatar is not put on: avatar 1 stays.
        Assert.Equal(1, sara.Account.Player.current_avatar);
        Assert.Equal(1, sara.Account.Player.collections_owned_total);
    }

    [Fact]
    public void TheWeekendOfferRunsByTehransDaysAndEndsInUtc()
    {
        // 20:00 UTC is 23:30 on Wednesday in Tehran (+03:30). One hour later it is Thursday there
        // and the second offer starts. Two more days lead to 00:30 on Saturday, just past the
        // deadline, since 20:30 UTC is midnight in Tehran.
        using var week = new World(start: new DateTimeOffset(2026, 12, 23, 20, 0, 0, TimeSpan.Zero));
        var sara = week.NewClient();
        (bool, int, string)[] Offers() => [.. sara.Call("get_discount_packages")["packages"]!.AsArray()
            .Select(offer => ((bool)offer!["isActive"]!, (int)offer["remainingBuys"]!, (string)offer["deadlineHuman"]!))];

        Assert.Equal([(true, 0, "2026-12-25 20:30:00"), (false, 0, "")], Offers());
        week.Jump(TimeSpan.FromHours(1));
        Assert.Equal((true, 0, "2026-12-25 20:30:00"), Offers()[1]);
        week.Jump(TimeSpan.FromDays(2));
        Assert.Equal([(true, 0, "2027-01-01 20:30:00"), (false, 0, "")], Offers());
    }

    [Fact]
    public void CollectionsAndTheCatalogAgree()
    {
        var collections = world.NewClient().Call("get_collections_storage")["collections"]!.AsArray();
        var catalog = world.Server.Get<Catalog>();
        Assert.Equal(catalog.From(ItemSource.Collection).Select(item => item.id), collections.Select(each => (int)each!["avatarId"]!).Order());

        // What comes only with a bundle can't be had.
        Assert.All(collections, each => Assert.All((string[])["frame", "banner", "logo"], part =>
            Assert.NotEqual(ItemSource.DiscountPackage, catalog.Find($"{part}s", (int)each![$"{part}Id"]!)!.from)));
        // A missing flag reads as null, which differs from false, so such a collection counts as
        // open abroad too.
        foreach (var open in collections.Where(each => (bool?)each!["available_foreign"] != false))
            Assert.All((string[])["avatar", "frame", "banner", "logo"], part => Assert.False(catalog.Find($"{part}s", (int)open![$"{part}Id"]!)!.homeOnly));
    }
}

using System.Globalization;

namespace Brelta.Server;

/// <summary>The bundles of the week. Nothing here sells them, so all their buys are always left.</summary>
sealed class Offers : Feature
{
    /// <summary>The offers of the week. Those of other days are not active: the shop's items point at them all week.</summary>
    [Call("get_discount_packages")]
    object List(Request request) => new { success = true, packages = Content.Read<Week>("offers").offers.Select(offer => ToWire(offer, request)).ToArray() };

    JsonObject ToWire(Offer offer, Request request)
    {
        var package = ServerJson.Tree(offer.package);
        var isActive = offer.days.Contains(Today.DayOfWeek);
        var lastDay = Today.AddDays((offer.days[^1] - Today.DayOfWeek + 7) % 7);
        package["isActive"] = isActive;
        package["deadlineHuman"] = !isActive ? "" : Tehran.StartOf(lastDay.AddDays(1)).UtcDateTime.ToString("yyyy-MM-dd HH:mm:ss", CultureInfo.InvariantCulture);
        package["timesBought"] = 0;
        package["buyLimit"] = isActive ? (int)package["buyLimit"]! : 0;
        package["remainingBuys"] = (int)package["buyLimit"]!;
        package["item_background_url"] = request.WebAddress($"{offer.picture}.png");
        package["item_button_url"] = request.WebAddress($"{offer.picture}-button.png");
        package["reward"] = ServerJson.Tree(Get<Catalog>().From(ItemSource.DiscountPackage)
            .Where(item => item.step == (int)package["id"]! && !item.IsBarredFor(request.Account))
            .Aggregate(offer.goods ?? new(), (goods, item) => item.AsGoods(goods)));
        return package;
    }

    sealed record Week(Offer[] offers);

    /// <param name="goods">What it holds beside its cosmetics.</param>
    sealed record Offer(DayOfWeek[] days, string picture, JsonObject package, Goods? goods);
}

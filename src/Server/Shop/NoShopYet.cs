namespace Brelta.Server;

// AWAITS shop: the catalog and the offers. Delete this file then.
sealed class NoShopYet : Placeholder
{
    [Call("get_discount_packages")]
    static string Offers() => """{"success":true,"packages":[]}""";

    [Call("get_shop_items")]
    static string Items() => "{}";
}

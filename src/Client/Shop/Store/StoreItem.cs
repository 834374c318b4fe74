/*
 * Shows one pack as a heap of pictures with its name and price. StorePopup makes the cells with
 * ranks 0 to 5 and calls Initialize on those for which a pack arrived; a cell without one stays
 * hidden. Initialize writes the texts and the discount, then has Pile lay the heap.
 */
namespace Brelta.Client;

/// <summary>One pack of the currency store. It lies flat, since it can't be pressed.</summary>
public sealed class StoreItem : Column
{
    readonly Node heap = new() { Height = 130 };
    readonly TextPrefab nameText = new(fontSize: 36) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, MinFontSize = Look.Tiny, Height = 56 };
    readonly TextPrefab priceText = new(fontSize: Look.Small) { Color = Look.Gold, Align = TextAlign.Center, MinFontSize = 22, Height = 44 };
    readonly StruckPrice priceActualTextForDiscount = new() { Height = 34 };
    readonly DiscountTag discountContainer = new() { Floats = true, Place = Place.TopEnd(190, 48, -6, -12), Active = false };
    readonly int rank;

    /// <param name="rank">Its place among the packs of its kind, from 0: the later, the higher its heap.</param>
    public StoreItem(int rank)
    {
        this.rank = rank;
        Padding = new Edges(10, 26, 10, 14);
        Active = false;
        Add(heap, nameText, priceActualTextForDiscount, priceText, discountContainer);
    }

    /// <summary>
    /// The caller says by kind whether these are coins or gems; the pack's own price_kind is not
    /// read.
    /// </summary>
    public void Initialize(StoreItemData pack, Price_Kind kind)
    {
        // Both conditions are needed: a pack marked as discounted but with a discountedPrice of 0
        // sells at its full price, not for nothing.
        var isDiscounted = pack is { haveDiscount: true, discountedPrice: > 0 };
        nameText.SetText(LocalizationManager.GetFormatted(kind == Price_Kind.Gem ? "common.gems" : "common.coins", LocalizationManager.FormatGroupedNumber(pack.value)));
        priceText.SetText(LocalizationManager.GetFormatted("shop.toman", LocalizationManager.FormatGroupedNumber(isDiscounted ? pack.discountedPrice : pack.price)));
        // With a price of 100 and a discounted price of 80, priceText shows 80 and this one 100.
        // The empty text clears what an earlier pack may have left.
        priceActualTextForDiscount.SetText(isDiscounted ? LocalizationManager.FormatGroupedNumber(pack.price) : "");
        discountContainer.Active = isDiscounted;
        // The field the server leaves out stays 0, so the larger is the one it wrote: 20 and 0
        // give 20.
        discountContainer.Show(Math.Max(pack.discountedPercentage, pack.discountePercentage));
        Pile(kind == Price_Kind.Gem ? "gem" : "coin");
        Active = true;
    }

    void Pile(string picture)
    {
        // Offsets from the heap's centre, one for each picture. Ranks 0 to 4 get one to five
        // pictures, and any other rank gets seven; the pack's value plays no part.
        ReadOnlySpan<(float X, float Y)> places = rank switch
        {
            0 => [(0, 8)],
            1 => [(-28, 0), (28, 16)],
            2 => [(0, -18), (-36, 24), (36, 24)],
            3 => [(0, -20), (-62, 26), (62, 26), (0, 28)],
            4 => [(-34, -18), (34, -18), (-66, 26), (66, 26), (0, 28)],
            _ => [(0, -26), (-58, -12), (58, -12), (-90, 28), (90, 28), (-30, 30), (30, 30)],
        };
        // Without this, a second Initialize would lay its heap on top of the first.
        heap.DestroyChildren();
        foreach (var (x, y) in places)
            heap.Add(new Image(picture) { Place = Place.Center(84, 84, x, y) });
    }

    protected override void Draw(Painter painter) => painter.Fill(Area, Look.Glass, Look.CardRadius);
}

/*
 * Shows a status as a rounded label with an icon and a word, or with a currency and a price.
 * UpdateToStatus sets the content, the colours and the visibility together, and Draw paints the
 * ground that it chose. The ground is a plain field, so a change to it shows only after Redraw.
 */
namespace Brelta.Client;

/// <summary>Says in a picture and a word whether a cosmetic is worn, owned, for sale or to be won.</summary>
public sealed class StatusMark : Row
{
    readonly Image icon = new() { Width = 44, Height = 44 };
    readonly TextPrefab word = new() { Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = 20 };
    Brush ground;

    public StatusMark()
    {
        Height = 64;
        Gap = 8;
        Along = Align.Center;
        Padding = new Edges(12, 0);
        Add(icon, word);
    }

    public ItemStatus Status { get; private set; } = ItemStatus.Empty;

    public void UpdateToStatus(CosmeticItemData item, ItemStatus status)
    {
        Status = status;
        Active = status != ItemStatus.Empty;
        // Price and Empty have no mark, so both take the price branch. For Empty the price is
        // filled in but not seen, since the row is inactive.
        if (status.Mark() is { } mark)
        {
            icon.Picture = Host.Content.Picture(mark.Picture);
            word.SetLocalizedText(mark.Key);
        }
        else
        {
            SetPriceKindSprite(item.price_kind);
            word.SetText(LocalizationManager.FormatNumber(item.price));
        }

        (ground, word.Color) = status switch
        {
            ItemStatus.Selected => (Tone.Green.Body, Color.White),
            ItemStatus.Purchased => (Look.Green.Fade(0.18f), Tone.Green.Edge),
            ItemStatus.Price => (Background.Match, Color.White),
            _ => ((Brush)Look.Blue.Fade(0.16f), Tone.Blue.Edge),
        };
        word.FontSize = status == ItemStatus.Price ? Look.Body : Look.Small;
        // Null clears the white that an earlier Selected status may have left.
        icon.Tint = status == ItemStatus.Selected ? Color.White : null;
        Redraw();
    }

    /// <summary>
    /// Any kind of price other than Gem gets the coin.
    /// </summary>
    void SetPriceKindSprite(Price_Kind kind) => icon.Picture = Host.Content.Picture(kind == Price_Kind.Gem ? "gem" : "coin");

    protected override void Draw(Painter painter) => painter.Fill(Area, ground, Size.Y / 2);
}

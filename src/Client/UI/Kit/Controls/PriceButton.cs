namespace Brelta.Client;

/// <summary>A button that costs something and says how much: <c>new PriceButton { Currency = Price_Kind.Gem, Price = 40 }</c></summary>
public class PriceButton : Button
{
    readonly Image currency;
    readonly Counter amount;

    /// <param name="key">The key of the word before the price; null for the price alone.</param>
    public PriceButton(string? key = null, Tone? tone = null, ButtonSize size = ButtonSize.Normal) : base(key, tone ?? Tone.Green, size: size)
    {
        var letters = Label.FontSize;
        currency = new Image("coin") { Width = letters * 1.25f, Height = letters * 1.25f };
        amount = new Counter { FontSize = letters, Weight = Weight.Bold, Color = Color.White };
        Label.Active = key is not null;
        Label.Parent!.Add(new Tag { Gap = letters * 0.2f, Padding = new Edges(letters * 0.2f, 0, letters * 0.45f, 0), Children = [currency, amount] });
    }

    public long Price
    {
        get => amount.Value;
        set
        {
            // Who is just pressing has read the old one.
            if (amount.Value > 0 && amount.Value != value)
                PressGuard.Distrust(this);
            amount.Value = value;
        }
    }

    public Price_Kind Currency
    {
        get;
        set
        {
            field = value;
            currency.Picture = Host.Content.Picture(value == Price_Kind.Gem ? "gem" : "coin");
        }
    }

    sealed class Tag : Row
    {
        protected override void Draw(Painter painter) => painter.Fill(Area, Look.Glass, Size.Y / 2);
    }
}

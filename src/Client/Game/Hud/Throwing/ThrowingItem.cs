namespace Brelta.Client;

/// <summary>
/// A thing to throw: in the picker, where it says what it costs, and in flight to a player's card, where it lands, does
/// what such a thing does and is gone.
/// </summary>
public sealed class ThrowingItem : Pressable
{
    const float ThingSize = 150;
    const double FlightSeconds = 0.5;
    const double RemainsSeconds = 3;

    readonly TextPrefab priceText = PriceLabel();
    readonly TextPrefab ticketText = PriceLabel();
    readonly Image ticketImage = new() { Width = 56, Height = 56 };
    readonly Row priceGroup;
    readonly Row ticketGroup;
    ThrownThing? thing;

    public ThrowingItem()
    {
        Width = ThingSize;
        Height = ThingSize;
        priceGroup = new Row { Gap = 10, Along = Align.Center, Children = [new Image("coin") { Width = 48, Height = 48 }, priceText] };
        ticketGroup = new Row { Gap = 10, Along = Align.Center, Children = [ticketImage, ticketText] };
    }

    /// <summary>The number of the thing that is thrown; -1 in flight.</summary>
    public int id { get; private set; }

    public ThrowingItemConfig? throwingItemConfig { get; private set; }

    /// <param name="clickAction">What choosing it does; null for one that flies.</param>
    public void Initialize(ThrowingItemConfig config, int ticketCount, int itemId, Action? clickAction)
    {
        throwingItemConfig = config;
        id = itemId;
        Pressed = clickAction;
        thing = new ThrownThing(config) { Width = ThingSize, Height = ThingSize };
        if (clickAction is null)
        {
            Blocks = false;
            Add(thing);
            return;
        }

        Width = null;
        Height = null;
        Add(new Column { Padding = 20, Gap = 8, Across = Align.Center, Children = [thing, priceGroup, ticketGroup] });
        UpdatePriceStat(ticketCount);
    }

    /// <summary>A ticket pays before coins do.</summary>
    public void UpdatePriceStat(int ticketCount)
    {
        priceText.SetText(LocalizationManager.FormatNumber(throwingItemConfig!.price));
        ticketText.SetText($"× {ticketCount}");
        ticketImage.Picture = TicketsHolder.GetRTGById(throwingItemConfig.id);
        priceGroup.Active = ticketCount < 1;
        ticketGroup.Active = ticketCount > 0;
    }

    /// <summary>Flies to the middle of another node.</summary>
    public void Move(Node target, Action onLanded)
    {
        MoveUnder(target, keepOnScreen: true);
        thing!.Fly(FlightSeconds);
        this.MoveTo(default, FlightSeconds).Then(() =>
        {
            if (throwingItemConfig!.destinationSoundName is { Length: > 0 } sound)
                AudioManager.Play(sound, throwingItemConfig.destinationSoundDelay);
            thing.Land();
            onLanded();
            After(RemainsSeconds, Destroy);
        });
    }

    static TextPrefab PriceLabel() => new() { Weight = Weight.Bold, Color = Look.Price };

    protected override void Draw(Painter painter)
    {
        if (Pressed is null)
            return;
        painter.Shadow(Area.MovedBy(new(0, 6)), Look.CardRadius, 18, Look.Shadow.Fade(0.6f));
        painter.Fill(Area, Color.White, Look.CardRadius);
    }

    protected override Rect DrawnArea => Area.Grown(26);
}

/*
 * Builds the shared look of the daily gift cards: a picture over a glow, a title, and below it
 * either the button or the countdown. Activate switches between the two states. Initialize stores
 * the page and sets the first state, and has to run before a subclass uses giftPopup.
 */
namespace Brelta.Client;

/// <summary>A gift that can be taken once a day. Once it is, the card counts the time until the next.</summary>
public abstract class FreeGiftCard : Card
{
    readonly Rays glow = new(Look.Gold.Fade(0.6f)) { Floats = true, Place = Place.Center(230, 230) };
    readonly Image picture;
    readonly Column DeActiveObjects;

    protected FreeGiftCard(string pictureName, string action, Tone tone, string? actionPicture = null)
    {
        Grow = 1;
        Height = 440;
        Padding = 18;
        picture = new Image(pictureName) { Width = 150, Height = 150 };
        button = new Button(action, tone, actionPicture, ButtonSize.Small);
        // As high as the button whose place it takes, so the card keeps its layout when the two
        // are swapped.
        DeActiveObjects = new Column
        {
            Active = false,
            Height = button.Height,
            Children = [new TextPrefab("gift.next_day", Look.Tiny) { Color = Look.SoftInk, Align = TextAlign.Center }, timeText1],
        };
        Add(new Column { Gap = 8, Children = [new Stack { Grow = 1, Children = [glow, picture] }, Title, button, DeActiveObjects] });
    }

    public Button button { get; }
    /// <summary>
    /// The page hands this text to its DailyTimer, which writes the remaining time into it.
    /// </summary>
    public TextPrefab timeText1 { get; } = new(fontSize: 40) { Weight = Weight.Bold, Color = Look.Price, Align = TextAlign.Center, LineHeight = 1.2f };

    protected TextPrefab Title { get; } = new(fontSize: 40) { Weight = Weight.Bold, Align = TextAlign.Center };
    /// <summary>
    /// Null until Initialize has run, despite its type.
    /// </summary>
    protected FreeGiftPopup giftPopup { get; private set; } = null!;

    public virtual void Initialize(FreeGiftPopup page, bool isActive)
    {
        giftPopup = page;
        Activate(isActive);
    }

    /// <summary>A card that has its row to itself grows into it.</summary>
    public void FillRow()
    {
        Height = 620;
        Padding = new Edges(190, 24, 190, 30);
        picture.Width = 320;
        picture.Height = 320;
        glow.Place = Place.Center(460, 460);
    }

    /// <summary>
    /// Exactly one of button and DeActiveObjects is active after this call, whatever the state
    /// before; calling it again with the same value changes nothing.
    /// </summary>
    public void Activate(bool active)
    {
        button.Active = active;
        glow.Active = active;
        DeActiveObjects.Active = !active;
        picture.Grey = !active;
        picture.Alpha = active ? 1 : 0.6f;
    }
}

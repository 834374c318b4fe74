/*
 * Runs the small number plate of a card from an old balance to a new one. Initialize resets it and
 * stores the range, ShowTitle starts it for counted rewards, and a routine then writes the numbers
 * from CounterSteps one after another. The routine is held in a field so that a reset or a new
 * count can stop it.
 */
namespace Brelta.Client;

// The number on the card's lower edge, which runs from what the player had to what they have now.
public sealed partial class RewardUI
{
    /// <summary>
    /// Divides the way into steps but isn't a strict limit: the division rounds down, so a way of
    /// 39 gives steps of 1 and 39 numbers.
    /// </summary>
    const int MaxSteps = 20;

    readonly Image amountIcon = new();
    readonly TextPrefab fromToAmountText = new() { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, Grow = 1 };
    readonly Plate fromToContainer = new() { Active = false };
    int fromValueOverride, toValueOverride;
    Routine? counting;

    /// <summary>What the counter reads; empty while it is hidden.</summary>
    public string CounterText => fromToAmountText.GetText();

    /// <summary>The numbers that a counter shows on its way, and how long each stays.</summary>
    public static (List<int> Numbers, double Seconds) CounterSteps(int from, int to)
    {
        // Taken as long, since the difference of two ints can overflow an int. From 0 to 200 the
        // step is 10, giving 10, 20 and so on to 190, and then 200. Equal ends give just that one
        // number.
        var way = Math.Abs((long)to - from);
        var step = Math.Max(1, way / MaxSteps);
        List<int> numbers = [];
        for (var gone = step; gone < way; gone += step)
            numbers.Add((int)(from + (to > from ? gone : -gone)));
        return ([.. numbers, to], way <= 100 ? 0.05 : 0.02);
    }

    public void AnimateValueDisplay(int startValue, int targetValue, string suffix = "")
    {
        // Two routines would otherwise write to the same text in turns.
        counting?.Stop();
        fromToContainer.Active = true;
        counting = Run(async routine =>
        {
            var (numbers, seconds) = CounterSteps(startValue, targetValue);
            foreach (var number in numbers)
            {
                // The trim removes the space left behind by an empty suffix.
                fromToAmountText.SetText($"{number} {suffix}".TrimEnd());
                await routine.Seconds(seconds);
            }
        });
    }

    Plate MakeCounter()
    {
        amountIcon.Width = 30 * unit;
        amountIcon.Height = 30 * unit;
        fromToAmountText.FontSize = 26 * unit;
        fromToAmountText.MinFontSize = 14 * unit;
        fromToContainer.Place = Place.BottomCenter(150 * unit, 44 * unit, y: -26 * unit);
        fromToContainer.Padding = new Edges(10 * unit, 0, 16 * unit, 0);
        fromToContainer.Add(amountIcon, fromToAmountText);
        return fromToContainer;
    }

    void ResetCounter(int from, int to)
    {
        counting?.Stop();
        fromValueOverride = from;
        toValueOverride = to;
        fromToContainer.Active = false;
        fromToAmountText.SetText("");
    }

    void StartCounter()
    {
        // A negative end means that no range is known, so the plate shows the card's own value
        // without counting, and 0 for a negative one.
        if (fromValueOverride < 0 || toValueOverride < 0)
            AnimateValueDisplay(Math.Max(0, Value), Math.Max(0, Value));
        else
            AnimateValueDisplay(fromValueOverride, toValueOverride);
    }

    sealed class Plate : Row
    {
        protected override void Draw(Painter painter)
        {
            painter.Fill(Area, Look.Gold, Size.Y / 2);
            // Shrunk by 7% of the height, which leaves the gold beneath showing as a rim.
            painter.Fill(Area.Grown(-Size.Y * 0.07f), Look.Night, Size.Y / 2);
        }
    }
}

using System.Numerics;

namespace Brelta.Client;

/// <summary>A text of any length, as high as it needs to be until it has to scroll.</summary>
public sealed class LongText : ScrollView
{
    const float Highest = 1150;

    public LongText(TextPrefab text)
    {
        text.Wrap = true;
        Add(text);
    }

    protected override Vector2 MeasureContent(Vector2 available) => Vector2.Min(base.MeasureContent(available), new Vector2(float.PositiveInfinity, Highest));
}

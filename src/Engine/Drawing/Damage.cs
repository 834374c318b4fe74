using SkiaSharp;

namespace Brelta.Engine;

/// <summary>
/// The pixels that have to be drawn again, as a few dirty rectangles that don't overlap. Two things that move far apart
/// stay apart, so that nothing between them is drawn.
/// </summary>
sealed class Damage
{
    const int MaxAreas = 100;

    /// <summary>Up to so many areas are better joined to a few.</summary>
    const int MostToJoin = 24;

    const int FewAreas = 6;

    readonly List<SKRectI> areas = [];

    public IReadOnlyList<SKRectI> Areas => areas;

    public void Clear() => areas.Clear();

    /// <summary>
    /// What to draw in one go each. Cutting everything out along many areas costs more than drawing a little too much,
    /// except where a crowd moves all over the screen.
    /// </summary>
    /// <param name="onGraphicsCard">A graphics card is always better off with a few plain rectangles.</param>
    public SKRectI[][] Split(bool onGraphicsCard)
    {
        if (areas.Count > MostToJoin && !onGraphicsCard)
            return [[.. areas]];
        while (areas.Count > FewAreas)
            JoinClosest();
        return [.. areas.Select(area => new[] { area })];
    }

    public void Add(SKRectI area)
    {
        if (area.IsEmpty)
            return;
        for (var i = 0; i < areas.Count; i++)
        {
            var both = SKRectI.Union(areas[i], area);
            if (!areas[i].IntersectsWith(area) && Pixels(both) > (Pixels(areas[i]) + Pixels(area)) * 5 / 4)
                continue;
            areas.RemoveAt(i);
            Add(both);
            return;
        }

        areas.Add(area);
        if (areas.Count > MaxAreas)
            JoinClosest();
    }

    void JoinClosest()
    {
        var first = 0;
        var second = 1;
        var least = long.MaxValue;
        for (var i = 0; i < areas.Count; i++)
        {
            for (var j = i + 1; j < areas.Count; j++)
            {
                var waste = Pixels(SKRectI.Union(areas[i], areas[j])) - Pixels(areas[i]) - Pixels(areas[j]);
                if (waste < least)
                {
                    first = i;
                    second = j;
                    least = waste;
                }
            }
        }

        var both = SKRectI.Union(areas[first], areas[second]);
        areas.RemoveAt(second);
        areas.RemoveAt(first);
        Add(both);
    }

    static long Pixels(SKRectI area) => (long)area.Width * area.Height;
}

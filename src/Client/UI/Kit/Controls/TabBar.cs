namespace Brelta.Client;

/// <summary>The bar at the foot of the home screen.</summary>
public sealed class TabBar : Row
{
    const float Rise = 36;

    public TabBar(params ReadOnlySpan<Tab> tabs)
    {
        Blocks = true;
        Height = 220;
        Gap = 8;
        Padding = new Edges(16, 14);
        Across = Align.Fill;
        foreach (var tab in tabs)
        {
            tab.Grow = 1;
            Add(tab);
        }
    }

    /// <summary>How round the corners are, for a bar that stands inside a sheet.</summary>
    public float Radius { get; init; }

    /// <summary>The place where the player is.</summary>
    public Tab? Selected
    {
        get;
        set
        {
            if (field == value)
                return;
            Lift(field, isSelected: false);
            Lift(field = value, isSelected: true);
        }
    }

    static void Lift(Tab? tab, bool isSelected)
    {
        if (tab is null)
            return;
        tab.Selected = isSelected;
        Host.Tweens.Kill(tab, nameof(Lift));
        tab.MoveTo(new(0, isSelected ? -Rise : 0), isSelected ? 0.25 : 0.15, isSelected ? Ease.OutBack : Ease.OutQuad).Named(nameof(Lift));
    }

    protected override void Draw(Painter painter) =>
        painter.Fill(Area, new Brush(Color.Parse("#0E2A44"), Look.DeepNight), Radius);
}

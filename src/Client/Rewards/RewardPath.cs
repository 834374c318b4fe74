namespace Brelta.Client;

/// <summary>The dark, scrolling way along which the steps of the level pass and of the invite ladder stand.</summary>
public sealed class RewardPath : ScrollView
{
    public RewardPath(float height)
    {
        Height = height;
        Padding = new Edges(20, 20);
        Steps = Add(new Column());
    }

    public Column Steps { get; }

    /// <summary>The sign on a step that can't be claimed: any more, or yet.</summary>
    public static Node Mark(bool isClaimed) => isClaimed ? new Tick { Width = 64, Height = 64 } : new Image("lock") { Width = 64, Height = 64 };

    /// <summary>Those that are shown stay until the new ones are whole, so that the way doesn't move.</summary>
    public void ReplaceSteps(IEnumerable<Node> steps)
    {
        Steps.DestroyChildren();
        foreach (var step in steps)
            Steps.Add(step);
    }

    /// <summary>Says that the steps can't be had.</summary>
    public void ShowConnectionLost() => ReplaceSteps([new EmptyState("satellite", "common.connection_error_please_try_again", onDark: true)]);

    /// <summary>Glides until a step stands at the lower edge.</summary>
    /// <param name="beyond">How much more is seen below it, as a share of its height.</param>
    public void ScrollToTargetSmooth(Node step, float beyond = 0)
    {
        var bottom = Steps.FromScreen(step.ScreenRect.Center).Y + step.Size.Y * (0.5f + beyond);
        ScrollTo(Padding.Size.Y + bottom - Size.Y, 0.6, Ease.InOutQuad);
    }

    protected override void Draw(Painter painter) => painter.Fill(Area, Background.Home, Look.RowRadius);
}

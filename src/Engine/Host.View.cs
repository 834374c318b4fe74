using System.Numerics;

namespace Brelta.Engine;

public abstract partial class Host
{
    /// <summary>The width of the canvas in units, unless a scene spreads out.</summary>
    public const float CanvasWidth = 1080;

    /// <summary>The canvas is never lower.</summary>
    public const float MinCanvasHeight = 1920;

    /// <summary>As long as this node is shown, the canvas takes the whole width of a wide window.</summary>
    public Node? SpreadsFor { get; set; }

    internal bool IsSpread => SpreadsFor is { ActiveInTree: true };

    /// <summary>Whether anybody will ever look. A match that is only played out makes nothing that is merely seen.</summary>
    public bool IsWatched { get; set; } = true;

    /// <summary>The canvas: <see cref="CanvasWidth"/> wide, taller on taller windows; wider only by <see cref="SpreadsFor"/>.</summary>
    public Vector2 CanvasSize { get; private set; } = new(CanvasWidth, MinCanvasHeight);

    /// <summary>Whether the language of the game is read from the right.</summary>
    public bool RightToLeft
    {
        get;
        set
        {
            if (field == value)
                return;
            field = value;
            Root.RelayoutAll();
        }
    }

    /// <summary>The canvas that a window of so many pixels shows now.</summary>
    public Vector2 CanvasFor(int width, int height)
    {
        var narrow = Math.Min(width, MathF.Round(height * CanvasWidth / MinCanvasHeight));
        return new Vector2(IsSpread ? CanvasWidth * width / narrow : CanvasWidth, CanvasWidth * height / narrow);
    }

    /// <summary>Gives the canvas another size.</summary>
    public void Resize(Vector2 canvas)
    {
        CanvasSize = canvas;
        Arrange();
        Root.Redraw();
    }

    /// <summary>Brings all rectangles up to date.</summary>
    public void Arrange() => Root.FillWindow(CanvasSize);

    /// <summary>What shows the game; null for one that nobody watches.</summary>
    internal Display? Display { get; set; }

    internal Renderer Renderer => Own<Renderer>();

    internal void Touched(Node node)
    {
        if (!IsHidden)
            Display?.Touch(node);
    }
}

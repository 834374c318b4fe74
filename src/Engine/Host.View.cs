using System.Numerics;

namespace Brelta.Engine;

public abstract partial class Host
{
    /// <summary>The width of the canvas in units, on every screen.</summary>
    public const float CanvasWidth = 1080;

    /// <summary>Whether anybody will ever look. A match that is only played out makes nothing that is merely seen.</summary>
    public bool IsWatched { get; set; } = true;

    /// <summary>The canvas: always <see cref="CanvasWidth"/> wide, taller on taller windows.</summary>
    public Vector2 CanvasSize { get; private set; } = new(CanvasWidth, 1920);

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

    /// <summary>Gives the canvas another height; a width other than <see cref="CanvasWidth"/> is for tools that draw a single part.</summary>
    public void Resize(Vector2 canvas)
    {
        CanvasSize = canvas;
        Arrange();
        Root.Redraw();
    }

    /// <summary>Brings all rectangles up to date.</summary>
    internal void Arrange() => Root.FillWindow(CanvasSize);

    /// <summary>What shows the game; a game that nobody watches has none.</summary>
    internal Display? Display { get; set; }

    internal Renderer Renderer => Own<Renderer>();

    internal void Touched(Node node) => Display?.Touch(node);
}

/*
 * Paints the rounded ground behind a message in the brush its owner sets as Paper, and lays out
 * the content in the reading direction of the language.
 */
namespace Brelta.Client;

/// <summary>The paper of a message.</summary>
public sealed class ChatBubble : Column
{
    public static readonly Color Own = Color.Parse("#D3F2DF");
    const float Radius = 32;

    public ChatBubble()
    {
        // Set here because the surrounding ChatMessage row is fixed to left to right.
        Direction = LocalizationManager.IsRightToLeft ? Direction.RightToLeft : Direction.LeftToRight;
        Padding = new Edges(28, 12);
    }

    /// <summary>Null for what stands on the background by itself.</summary>
    public Brush? Paper { get; set { field = value; Redraw(); } }

    protected override void Draw(Painter painter)
    {
        if (Paper is not { } paper)
            return;
        // Only opaque paper gets a shadow; it would show through a translucent one.
        if (paper.Top.A == byte.MaxValue)
            painter.Shadow(Area.MovedBy(new(0, 4)), Radius, 12, Look.Shadow.Fade(0.5f));
        painter.Fill(Area, paper, Radius);
    }

    /// <summary>
    /// Larger than the area, since the shadow is painted beyond its edges.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(16);
}

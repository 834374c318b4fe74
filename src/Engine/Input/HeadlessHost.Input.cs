using System.Numerics;

namespace Brelta.Engine;

public partial class HeadlessHost
{
    /// <summary>How long people hold a button down.</summary>
    const double PressSeconds = 0.1;

    /// <summary>Presses a node in its middle as a player would, and fails when the player couldn't.</summary>
    public void Press(Node node)
    {
        if (WhyNotPressable(node) is { } reason)
            throw new InvalidOperationException($"{node.Name} can't be pressed: {reason}.");
        Press(node.ScreenRect.Center);
    }

    /// <summary>Presses whatever is at this point of the canvas.</summary>
    public void Press(Vector2 position)
    {
        Receive(new PointerDown(0, position));
        Play(PressSeconds);
        Receive(new PointerUp(0, position));
        PlayFrame();
    }

    public void Drag(Vector2 from, Vector2 to, double seconds = 0.2)
    {
        Receive(new PointerDown(0, from));
        PlayFrame();
        var steps = Math.Max(2, (int)Math.Round(seconds / FrameTime));
        for (var step = 1; step <= steps; step++)
        {
            Receive(new PointerMove(0, Vector2.Lerp(from, to, (float)step / steps)));
            PlayFrame();
        }

        Receive(new PointerUp(0, to));
        PlayFrame();
    }

    /// <summary>Types into the field that has the focus.</summary>
    public void Type(string text)
    {
        if (Input.Focus is null)
            throw new InvalidOperationException($"Nobody takes the text \"{text}\": no field has the focus.");
        Receive(new TextTyped(text));
        PlayFrame();
    }

    public void Press(Key key, Modifiers modifiers = Modifiers.None)
    {
        Receive(new KeyDown(key, modifiers));
        PlayFrame();
    }

    string? WhyNotPressable(Node node)
    {
        if (node.IsDestroyed)
            return "it is destroyed";
        for (var above = node; above is not null; above = above.Parent)
        {
            if (!above.Active || above.Alpha <= 0)
                return above == node ? "it is hidden" : $"{above.Name}, in which it stands, is hidden";
        }

        if (!node.ActiveInTree)
            return "it is not part of the scene";
        var point = node.ScreenRect.Center;
        if (!new Rect(0, 0, CanvasSize.X, CanvasSize.Y).Contains(point))
            return $"it is outside the canvas, at {point.X:0}, {point.Y:0}";
        // A press on a text or a picture is one on the button around it.
        var reached = Input.NodeAt(point);
        if (reached is not null && node.IsWithin(reached))
            return reached.Pressed is null && node != reached ? $"{reached.Name} takes the press and does nothing" : null;
        return reached is null ? "it takes no presses"
            : reached.IsWithin(node) ? $"{reached.Name} inside it takes the press"
            : $"{reached.Name} covers it";
    }
}

using System.Numerics;

namespace Brelta.Engine;

/// <summary>One finger or the mouse button, from going down to going up. Positions are in canvas units.</summary>
public sealed class Touch
{
    const double SpeedWindow = 0.1;

    readonly List<(double Time, Vector2 Position)> trail = [];

    internal Touch(Vector2 start, double time)
    {
        Start = Position = start;
        trail.Add((time, start));
    }

    public Vector2 Start { get; }

    public Vector2 Position { get; private set; }

    /// <summary>How far it went since it was last reported.</summary>
    public Vector2 Step { get; private set; }

    /// <summary>Units a second, over the last moments.</summary>
    public Vector2 Speed
    {
        get
        {
            var passed = trail[^1].Time - trail[0].Time;
            return passed > 0 ? (trail[^1].Position - trail[0].Position) / (float)passed : Vector2.Zero;
        }
    }

    /// <summary>It went up or was taken away.</summary>
    public bool IsOver { get; internal set; }

    /// <summary>Whoever is pressed by it is let go, and nothing happens when it goes up.</summary>
    public void CancelPress()
    {
        Pressing?.Hold(false);
        Pressing = null;
    }

    /// <summary>The node that is pressed if the pointer goes up here.</summary>
    internal Node? Pressing { get; set; }

    /// <summary>The node on which the pointer went down.</summary>
    internal Node? Under { get; set; }

    /// <summary>The node that is dragged.</summary>
    internal Node? Dragging { get; set; }

    internal void MoveTo(Vector2 position, double time)
    {
        Step = position - Position;
        Position = position;
        trail.RemoveAll(point => point.Time < time - SpeedWindow);
        trail.Add((time, position));
    }
}

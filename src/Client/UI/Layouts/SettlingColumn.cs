using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// A column whose parts come and go by themselves. What has just moved slides to its new place. It is deaf for a moment, and so is what
/// has come in place of it: a press there was meant for what stood there before.
/// </summary>
sealed class SettlingColumn : Column
{
    const double Deafness = 0.5, Slide = 0.2;

    readonly Shield shield = new();

    public SettlingColumn() => Add(shield);

    /// <summary>Whatever has just come is deaf: it may have come in place of something that has gone.</summary>
    public bool DistrustsNewcomers { get; init; }

    protected override void ArrangeChildren(Rect inside)
    {
        var before = Placed.ToDictionary(part => part, part => part.Bounds);
        base.ArrangeChildren(inside);
        foreach (var (part, old) in before)
        {
            var isNew = old.Size == Vector2.Zero;
            var isTrusted = isNew ? !DistrustsNewcomers && !before.Values.Any(part.Bounds.Meets) : old.Position == part.Bounds.Position;
            if (isTrusted)
                continue;
            shield.DeafUntil[part] = Host.Clock.Real + Deafness;
            if (isNew)
                continue;
            Host.Tweens.Kill(part, nameof(Slide));
            part.Offset += old.Position - part.Bounds.Position;
            part.MoveTo(Vector2.Zero, Slide, Ease.OutCubic).OnRealTime().Named(nameof(Slide));
        }
    }

    /// <summary>In front of the parts.</summary>
    sealed class Shield : Node
    {
        public Shield()
        {
            Floats = true;
            Blocks = true;
            Layer = 1;
        }

        public Dictionary<Node, double> DeafUntil { get; } = [];

        protected override bool Covers(Vector2 point) =>
            DeafUntil.Any(entry => entry.Value > Host.Clock.Real && entry.Key.IsAlive() && entry.Key.Bounds.Contains(point));
    }
}

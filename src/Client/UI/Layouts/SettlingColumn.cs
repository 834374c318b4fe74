using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// A column whose parts come and go by themselves. What has just moved slides to its new place. It is deaf for a moment, and so is what
/// has come where something else stood until then: a press there was meant for that.
/// </summary>
sealed class SettlingColumn : Column
{
    const double Deafness = 0.5, Slide = 0.2;

    readonly Shield shield = new();

    /// <summary>Where parts stood that have gone, and until when a press may still be meant for them.</summary>
    readonly List<(Rect Place, double Until)> left = [];

    Node[] parts = [];

    public SettlingColumn() => Add(shield);

    /// <summary>Whatever has just come is deaf: it may have come in place of something that has gone.</summary>
    public bool DistrustsNewcomers { get; init; }

    protected override void ArrangeChildren(Rect inside)
    {
        var before = Placed.ToDictionary(part => part, part => part.Bounds);
        var (now, deafUntil) = (Host.Clock.Real, Host.Clock.Real + Deafness);
        left.RemoveAll(gone => gone.Until <= now);
        left.AddRange(parts.Where(part => !before.ContainsKey(part)).Select(part => (part.Bounds, deafUntil)));
        parts = [.. before.Keys];
        Rect[] taken = [.. before.Values, .. left.Select(gone => gone.Place)];
        base.ArrangeChildren(inside);
        foreach (var (part, old) in before)
        {
            var isNew = old.Size == Vector2.Zero;
            var isTrusted = isNew ? !DistrustsNewcomers && !taken.Any(part.Bounds.Meets) : old.Position == part.Bounds.Position;
            if (isTrusted)
                continue;
            shield.DeafUntil[part] = deafUntil;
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

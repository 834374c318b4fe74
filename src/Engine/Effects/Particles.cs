using System.Numerics;

namespace Brelta.Engine;

public enum ParticleKind
{
    /// <summary>Flies apart from the middle and sinks.</summary>
    Burst,

    /// <summary>Falls straight from the upper edge.</summary>
    Rain,

    /// <summary>Paper that tumbles down from the upper edge.</summary>
    Confetti,

    /// <summary>Sparkles here and there.</summary>
    Shine,
}

/// <summary>
/// Many small things that fly for a moment: <c>Add(new Particles(ParticleKind.Rain, "coin")).Play()</c>. It shows nothing
/// before and after, and lets presses through.
/// </summary>
public sealed class Particles : Node
{
    static readonly Color[] party = [new(0xFF, 0xC2, 0x3C), new(0x37, 0xC0, 0x72), new(0x3F, 0x8C, 0xFF), new(0xF0, 0x5D, 0x5E), new(0xF0, 0x72, 0xB6)];
    static readonly Shape star = Shape.Star(Vector2.Zero, 4, 0.5f, 0.14f);

    readonly ParticleKind kind;
    readonly Picture[] pictures;
    Particle[] flying = [];
    Tween? flight;
    float time;

    /// <param name="pictures">What flies; coloured shapes when none are given.</param>
    public Particles(ParticleKind kind, params string[] pictures)
    {
        this.kind = kind;
        this.pictures = [.. pictures.Select(Host.Content.Picture)];
    }

    public int Count { get; set; } = 40;

    /// <summary>Their usual size; some are smaller.</summary>
    public float ParticleSize { get; set; } = 44;

    public IReadOnlyList<Color> Colors { get; set; } = party;

    /// <summary>Starts anew. The tween arrives when the last one is gone, so that the node can end with it: <c>Play().Then(sparks.Destroy)</c>.</summary>
    public Tween Play()
    {
        flight?.Kill();
        var seconds = kind switch { ParticleKind.Burst => 1.1, ParticleKind.Shine => 1.6, ParticleKind.Rain => 2.2, _ => 3.2 };
        return flight = new Tween(this, seconds, () =>
        {
            Host.Arrange();
            flying = [.. Enumerable.Range(0, Count).Select(_ => Particle.Launch(kind, Size, (float)seconds, Host.Random))];
            return progress => Show(progress * (float)seconds);
        }).With(Ease.Linear).Finally(() =>
        {
            flying = [];
            Redraw();
        });
    }

    void Show(float now)
    {
        time = now;
        Redraw();
    }

    protected internal override Rect DrawnArea => flying
        .Where(particle => particle.IsVisible(time))
        .Aggregate(default(Rect), (area, particle) => area.With(Rect.Around(particle.At(time), new Vector2(ParticleSize * 1.5f))));

    protected internal override void Draw(Painter painter)
    {
        for (var i = 0; i < flying.Length; i++)
        {
            if (flying[i].IsVisible(time))
                Draw(painter, flying[i], i);
        }
    }

    void Draw(Painter painter, in Particle particle, int number)
    {
        var at = particle.At(time);
        var size = particle.Size * ParticleSize;
        var alpha = particle.AlphaAt(time);
        if (pictures.Length > 0)
        {
            painter.FlyingPicture(pictures[number % pictures.Length], Rect.Around(at, new Vector2(size)), alpha);
            return;
        }

        var color = Colors[number % Colors.Count].Fade(alpha);
        var canvas = painter.Canvas;
        canvas.Save();
        canvas.Translate(at.X, at.Y);
        canvas.RotateDegrees(particle.TurnAt(time));
        if (kind == ParticleKind.Confetti)
        {
            // Seen from its narrow side now and then, as paper is.
            canvas.Scale(1, MathF.Cos(particle.TurnAt(time) * 0.05f));
            painter.Fill(Rect.Around(Vector2.Zero, new Vector2(size * 0.5f, size * 0.8f)), color, size * 0.06f);
        }
        else
        {
            canvas.Scale(size * (kind == ParticleKind.Shine ? alpha : 1));
            painter.Fill(star, color);
        }

        canvas.Restore();
    }
}

using System.Numerics;

namespace Brelta.Engine;

/// <summary>One thing in flight. Its place follows from the time alone, so nothing is counted on from frame to frame.</summary>
readonly record struct Particle(Vector2 Start, Vector2 Speed, float Drag, float Fall, float Sway, float Born, float Life, float Spin, float Size)
{
    public static Particle Launch(ParticleKind kind, Vector2 room, float seconds, Random chance)
    {
        // A few sizes only: their finished pixels can then serve again.
        var size = 1 - chance.Next(3) * 0.2f;
        var spin = chance.Between(-260, 260);
        switch (kind)
        {
            case ParticleKind.Burst:
                var (sin, cos) = MathF.SinCos(chance.Between(0, MathF.Tau));
                return new Particle(room / 2, new Vector2(cos, sin) * chance.Between(500, 1700), 3.5f, 900, 0, 0, chance.Between(0.6f, 1) * seconds, spin, size);
            case ParticleKind.Shine:
                var life = chance.Between(0.4f, 0.7f);
                return new Particle(room * new Vector2(chance.NextSingle(), chance.NextSingle()), default, 0, 0, 0, chance.Between(0, seconds - life), life, spin / 4, size);
            default:
                var isPaper = kind == ParticleKind.Confetti;
                var born = chance.Between(0, seconds * 0.4f);
                var start = new Vector2(room.X * chance.NextSingle(), -40);
                // Fast enough to be out of sight when its time is over.
                var way = (room.Y + 80) / (seconds - born);
                return new Particle(start, new Vector2(0, way), 0, 0, isPaper ? chance.Between(20, 60) : 0, born, seconds - born, spin, size);
        }
    }

    public bool IsVisible(float time) => time >= Born && time < Born + Life;

    public Vector2 At(float time)
    {
        var age = time - Born;
        var way = Drag > 0 ? (1 - MathF.Exp(-Drag * age)) / Drag : age;
        return Start + Speed * way + new Vector2(Sway * MathF.Sin(age * 3 + Spin), Fall * age * age / 2);
    }

    public float TurnAt(float time) => Spin * (time - Born);

    /// <summary>Comes quickly and fades towards its end.</summary>
    public float AlphaAt(float time)
    {
        var age = (time - Born) / Life;
        return Math.Clamp(Math.Min(age * 8, (1 - age) * 3), 0, 1);
    }
}

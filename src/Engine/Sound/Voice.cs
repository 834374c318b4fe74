/*
 * Makes the samples of a single note, in one channel and without its place in the clip, which
 * Synth adds later. Play lets the tone choose who fills the silent buffer: Strings, Hiss, or Sing
 * with a table of partials. The same buffer then goes through Soften, if there is a cutoff, and
 * last through Shape, which gives it volume, edges and decay. Strings and noise draw from the
 * caller's Random, so the order of the calls decides what they sound like.
 */
namespace Brelta.Engine;

/// <summary>Plays one note of a part.</summary>
static class Voice
{
    /// <summary>One tone of a struck bar or bell: how high it is, how loud, and how much sooner than the lowest it ends.</summary>
    readonly record struct Partial(float Pitch, float Volume, float Ring);

    static readonly Partial[] sine = [new(1, 1, 1)];
    static readonly Partial[] reed = [new(1, 1, 1), new(2, 0.45f, 1), new(3, 0.3f, 1), new(4, 0.14f, 1), new(5, 0.09f, 1), new(6, 0.05f, 1)];
    static readonly Partial[] bell = [new(1, 1, 1), new(2, 0.5f, 0.7f), new(2.98f, 0.3f, 0.5f), new(4.2f, 0.18f, 0.35f), new(5.43f, 0.1f, 0.2f)];
    static readonly Partial[] wood = [new(1, 1, 1), new(3.93f, 0.35f, 0.35f), new(9.2f, 0.12f, 0.12f)];

    public static float[] Play(SoundPart part, Note note, double seconds, Random chance)
    {
        // At least one sample, or Falling would divide by zero.
        var sound = new float[Math.Max(1, (int)(seconds * Synth.Rate))];
        switch (part.Tone)
        {
            case Tone.String:
                Strings.Pluck(sound, note, chance);
                break;
            case Tone.Noise:
                Hiss(sound, note, part.Focus, chance);
                break;
            default:
                Sing(sound, note, part.IsHeld, part.Tone switch { Tone.Reed => reed, Tone.Bell => bell, Tone.Wood => wood, _ => sine });
                break;
        }

        // Filtering comes before shaping, so that the filter can't blur the edges: the first
        // sample stays exactly 0.
        if (part.Cutoff > 0)
            Soften(sound, part.Cutoff);
        Shape(sound, part, note.Strength * part.Volume);
        return sound;
    }

    /// <summary>
    /// Shape later lets the whole note fall to a thousandth, so a struck partial gets only the
    /// extra fall it needs beyond that. With Ring 0.35 in a note of 32000 samples, both together
    /// reach a thousandth after 11200.
    /// </summary>
    static void Sing(float[] sound, Note note, bool held, Partial[] partials)
    {
        foreach (var partial in partials)
        {
            // A tone above half the sample rate would fold back as a wrong, lower one. The limit
            // here is 14400 Hz, so the 9.2 partial of wood drops out above about 1565 Hz. In a
            // glide the higher end decides.
            if (Math.Max(note.From, note.To) * partial.Pitch > Synth.Rate * 0.45f)
                continue;
            // The lowest tone dies away with the whole note; the others sooner.
            var fall = held ? 1 : Falling(sound.Length * partial.Ring) / Falling(sound.Length);
            if (note.From == note.To)
                Swing(sound, note.From * partial.Pitch, partial.Volume, fall);
            else
                Glide(sound, note, partial.Pitch, partial.Volume, fall);
        }
    }

    /// <summary>A point that runs around a circle: many times faster than a sine for each sample.</summary>
    static void Swing(float[] sound, float pitch, double volume, double fall)
    {
        var (sin, cos) = Math.SinCos(Math.Tau * pitch / Synth.Rate);
        // Shrinking the step itself pulls the point inwards with each turn, so the decay costs
        // nothing in the loop.
        sin *= fall;
        cos *= fall;
        var x = volume;
        var y = 0.0;
        for (var i = 0; i < sound.Length; i++)
        {
            sound[i] += (float)y;
            (x, y) = (x * cos - y * sin, x * sin + y * cos);
        }
    }

    static void Glide(float[] sound, Note note, float higher, double volume, double fall)
    {
        var phase = 0.0;
        for (var i = 0; i < sound.Length; i++)
        {
            sound[i] += (float)(Math.Sin(phase) * volume);
            // The phase is summed step by step because the pitch changes on the way; multiplying
            // time by the current pitch would bend it wrongly.
            phase += Math.Tau * PitchAt(note, i, sound.Length) * higher / Synth.Rate;
            volume *= fall;
        }
    }

    /// <summary>Noise through a filter that lets a band around the pitch pass.</summary>
    static void Hiss(float[] sound, Note note, float focus, Random chance)
    {
        var low = 0f;
        var band = 0f;
        for (var i = 0; i < sound.Length; i++)
        {
            // The cap keeps the filter stable: pitches above 5120 Hz hiss as if they were 5120.
            var speed = 2 * MathF.Sin(MathF.PI * Math.Min(PitchAt(note, i, sound.Length) / Synth.Rate, 0.16f));
            low += speed * band;
            band += speed * (chance.NextSingle() * 2 - 1 - low - band / focus);
            sound[i] = band;
        }
    }

    /// <summary>
    /// Glides by equal ratios, as the ear hears pitch: from 200 to 800 Hz, it is at 400 halfway.
    /// </summary>
    static float PitchAt(Note note, int at, int length) =>
        note.From == note.To ? note.From : note.From * MathF.Pow(note.To / note.From, (float)at / length);

    static void Soften(float[] sound, float cutoff)
    {
        // The share of the gap closed with each sample, about 0.18 for 1000 Hz. Two such filters
        // in a row cut more steeply than one.
        var share = 1 - MathF.Exp(-MathF.Tau * cutoff / Synth.Rate);
        var first = 0f;
        var second = 0f;
        for (var i = 0; i < sound.Length; i++)
        {
            first += share * (sound[i] - first);
            second += share * (first - second);
            sound[i] = second;
        }
    }

    static void Shape(float[] sound, SoundPart part, float volume)
    {
        var attack = Math.Max(1, (int)(part.Attack * Synth.Rate));
        var release = Math.Max(1, (int)(part.Release * Synth.Rate));
        var fall = part.IsHeld ? 1 : Falling(sound.Length);
        var level = (double)volume;
        for (var i = 0; i < sound.Length; i++)
        {
            // The lower ramp wins, so a held note shorter than attack and release together never
            // gets to full volume. A struck note has no release ramp and ends by its fall alone.
            var edge = Math.Min(1, Math.Min((float)i / attack, part.IsHeld ? (float)(sound.Length - i) / release : 1));
            sound[i] *= (float)level * edge;
            level *= fall;
        }
    }

    /// <summary>The factor for each sample with which a sound falls to a thousandth in so many samples.</summary>
    static double Falling(double samples) => Math.Pow(0.001, 1 / samples);
}

namespace Brelta.Engine;

/// <summary>
/// Two strings struck together, a hair apart in pitch as on a santur. The mark of the hammer runs around a loop as long
/// as one swing and loses a little of its brightness each time.
/// </summary>
static class Strings
{
    const float Apart = 1.0012f;

    public static void Pluck(float[] sound, Note note, Random chance)
    {
        Pluck(sound, note.From, chance);
        Pluck(sound, note.From * Apart, chance);
    }

    static void Pluck(float[] sound, float pitch, Random chance)
    {
        // The softening below takes half a sample, a small filter the part that is left over.
        var swing = Synth.Rate / pitch - 0.5f;
        var length = (int)(swing - 0.1f);
        var left = swing - length;
        var tune = (1 - left) / (1 + left);
        var loop = Strike(length, chance);
        var before = 0f;
        var lastIn = 0f;
        var lastOut = 0f;
        for (int i = 0, at = 0; i < sound.Length; i++)
        {
            var now = loop[at];
            var soft = (now + before) / 2;
            before = now;
            var tuned = tune * soft + lastIn - tune * lastOut;
            lastIn = soft;
            lastOut = tuned;
            loop[at] = tuned * 0.9985f;
            sound[i] += now;
            if (++at == length)
                at = 0;
        }
    }

    /// <summary>
    /// What a felted hammer leaves on the string: a round bump and, a fifth of the way on, its echo upside down.
    /// A touch of noise keeps it from sounding like a machine.
    /// </summary>
    static float[] Strike(int length, Random chance)
    {
        var shape = new float[length];
        var width = Math.Max(4, length / 6);
        for (var i = 0; i < width; i++)
        {
            var bump = (1 - MathF.Cos(MathF.Tau * (i + 0.5f) / width)) / 2 + 0.08f * (chance.NextSingle() - 0.5f);
            shape[i] += bump;
            shape[(i + length / 5) % length] -= bump;
        }

        return shape;
    }
}

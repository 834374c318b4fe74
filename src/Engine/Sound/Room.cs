namespace Brelta.Engine;

/// <summary>The echo of a room: sound runs around loops of different lengths and gets softer with every round.</summary>
static class Room
{
    /// <summary>Seconds for which a fully answering room is still heard.</summary>
    public const double Tail = 1.2;

    static readonly int[] loops = [811, 862, 927, 986];
    static readonly int[] spreaders = [403, 161];

    public static void Answer(float[] left, float[] right, float strength, bool seamless)
    {
        Answer(left, strength, seamless, wider: 0);
        Answer(right, strength, seamless, wider: 17);
    }

    static void Answer(float[] sound, float strength, bool seamless, int wider)
    {
        var echo = new float[sound.Length];
        foreach (var length in loops)
            RunAround(sound, echo, new float[length + wider], 0.72f + 0.2f * strength, seamless);
        foreach (var length in spreaders)
            Spread(echo, new float[length + wider]);
        for (var i = 0; i < sound.Length; i++)
            sound[i] += echo[i] * strength * 0.25f;
    }

    static void RunAround(float[] sound, float[] echo, float[] loop, float keeps, bool seamless)
    {
        var at = 0;
        var soft = 0f;
        // For a seamless loop, the room already answers to the end when the sound begins.
        for (var i = seamless ? -Math.Min(sound.Length, (int)(Tail * Synth.Rate)) : 0; i < sound.Length; i++)
        {
            var now = loop[at];
            soft += 0.6f * (now - soft);
            loop[at] = sound[i < 0 ? i + sound.Length : i] + soft * keeps;
            if (i >= 0)
                echo[i] += now;
            if (++at == loop.Length)
                at = 0;
        }
    }

    static void Spread(float[] echo, float[] loop)
    {
        for (int i = 0, at = 0; i < echo.Length; i++)
        {
            var late = loop[at];
            loop[at] = echo[i] + late * 0.5f;
            echo[i] = late - echo[i] * 0.5f;
            if (++at == loop.Length)
                at = 0;
        }
    }
}

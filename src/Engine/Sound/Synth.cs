namespace Brelta.Engine;

/// <summary>Turns recipes into samples. The same recipe always gives the same ones.</summary>
static class Synth
{
    /// <summary>Samples a second. Nothing here is higher than half of it, and less is less to mix.</summary>
    public const int Rate = 32000;

    public static double LengthOf(SoundClip clip)
    {
        var end = 0.0;
        foreach (var (part, notes, beats) in Parts(clip))
        {
            end = clip.Seamless
                ? Math.Max(end, beats * BeatOf(clip))
                : notes.Aggregate(end, (last, note) => Math.Max(last, note.Start * BeatOf(clip) + Seconds(part, note, clip)));
        }

        return clip.Seamless ? end : end + clip.Room * Room.Tail;
    }

    public static short[] Render(SoundClip clip)
    {
        var frames = (int)(clip.Length * Rate);
        var left = new float[frames];
        var right = new float[frames];
        var chance = new Random(1);
        foreach (var (part, notes, _) in Parts(clip))
        {
            // Most notes of a piece come again, and then sound the same.
            var played = new Dictionary<Note, float[]>();
            foreach (var note in notes)
            {
                var alike = note with { Start = 0 };
                if (!played.TryGetValue(alike, out var sound))
                    played[alike] = sound = Voice.Play(part, note, Seconds(part, note, clip), chance);
                Add(sound, left, (int)(note.Start * BeatOf(clip) * Rate), 1 - Math.Max(0, part.Side));
                Add(sound, right, (int)(note.Start * BeatOf(clip) * Rate), 1 + Math.Min(0, part.Side));
            }
        }

        if (clip.Room > 0)
            Room.Answer(left, right, clip.Room, clip.Seamless);
        return Join(left, right, clip.Seamless);
    }

    /// <summary>The notes of each part, moved to where they begin in the clip and repeated as often as it says.</summary>
    static IEnumerable<(SoundPart Part, List<Note> Notes, double Beats)> Parts(SoundClip clip)
    {
        foreach (var part in clip.Parts)
        {
            var once = Note.Read(part.Notes, out var beats);
            var notes = new List<Note>(once.Count * part.Times);
            for (var time = 0; time < part.Times; time++)
                notes.AddRange(once.Select(note => note with { Start = part.At + time * beats + note.Start }));
            yield return (part, notes, part.At + part.Times * beats);
        }
    }

    static double BeatOf(SoundClip clip) => 60 / clip.Tempo;

    static double Seconds(SoundPart part, Note note, SoundClip clip) => part.IsHeld ? note.Beats * BeatOf(clip) + part.Release : part.Ring;

    /// <summary>Adds a sound to the mixture; what reaches beyond the end comes back at the start.</summary>
    static void Add(float[] sound, float[] mixture, int start, float volume)
    {
        for (int i = 0, at = start % mixture.Length; i < sound.Length; i++)
        {
            mixture[at] += sound[i] * volume;
            if (++at == mixture.Length)
                at = 0;
        }
    }

    static short[] Join(float[] left, float[] right, bool seamless)
    {
        var peak = 0.001f;
        for (var i = 0; i < left.Length; i++)
            peak = Math.Max(peak, Math.Max(Math.Abs(left[i]), Math.Abs(right[i])));
        var scale = 0.9f * short.MaxValue / peak;
        var joined = new short[left.Length * 2];
        // A sound that is cut off before it is silent would click.
        var fade = seamless ? 0 : Math.Min(left.Length, Rate / 100);
        for (var i = 0; i < left.Length; i++)
        {
            var volume = left.Length - i < fade ? scale * (left.Length - i) / fade : scale;
            joined[i * 2] = (short)(left[i] * volume);
            joined[i * 2 + 1] = (short)(right[i] * volume);
        }

        return joined;
    }
}

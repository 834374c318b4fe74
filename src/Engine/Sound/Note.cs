using System.Globalization;

namespace Brelta.Engine;

/// <summary>One note: when, how long (in beats), from which pitch to which (in hertz) and how strong.</summary>
readonly record struct Note(double Start, double Beats, float From, float To, float Strength)
{
    const string Names = "c d ef g a b";

    /// <summary>
    /// Reads notes such as <c>d4 e4k:2 f4+a4:0.5 - g4! 800&gt;200</c>: a letter and an octave, or hertz; # or b for half a
    /// tone and s or k for a quarter, up and down; + for notes that sound together; &gt; for a glide; : for the length in
    /// beats, which then holds for the following ones too; ! louder, ? softer; - for silence.
    /// </summary>
    public static List<Note> Read(string text, out double beats)
    {
        var notes = new List<Note>();
        var length = 1.0;
        beats = 0;
        foreach (var word in text.Split(' ', StringSplitOptions.RemoveEmptyEntries))
        {
            var parts = word.Split(':');
            if (parts.Length > 1)
                length = Number(parts[1]);
            var strength = parts[0][^1] switch { '!' => 1.4f, '?' => 0.6f, _ => 1f };
            foreach (var pitch in parts[0] == "-" ? [] : parts[0].TrimEnd('!', '?').Split('+'))
            {
                var glide = pitch.Split('>');
                notes.Add(new Note(beats, length, Pitch(glide[0]), Pitch(glide[^1]), strength));
            }

            beats += length;
        }

        return notes;
    }

    static float Pitch(string text)
    {
        if (char.IsDigit(text[0]))
            return (float)Number(text);
        var step = Names.IndexOf(text[0]);
        if (step < 0 || text.Length < 2 || !char.IsDigit(text[1]))
            throw new FormatException($"\"{text}\" is no note.");
        var halfTones = (text[1] - '0' - 4) * 12 + step - Names.IndexOf('a');
        var shift = text[2..] switch { "" => 0, "#" => 1, "b" => -1, "s" => 0.5, "k" => -0.5, _ => throw new FormatException($"\"{text}\" is no note.") };
        return (float)(440 * Math.Pow(2, (halfTones + shift) / 12));
    }

    static double Number(string text) => double.Parse(text, CultureInfo.InvariantCulture);
}

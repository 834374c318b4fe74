/*
 * Turns each JSON file of a folder into sounds, gathered in one dictionary by name. Read passes
 * each top entry to Sound, which passes its clips to Clip, and that its parts to Part, so the
 * calls nest as the JSON does. An entry that is left out keeps the default of its class, while a
 * name that no switch knows ends the whole load with an exception. Notes stay text here until
 * Synth needs a length or samples.
 */
using System.Text.Json;

namespace Brelta.Engine;

/// <summary>Reads the files of <c>content/sounds</c>. By hand, because the first sound belongs to the first screen, and a general reader needs longer to get ready than to read.</summary>
static class SoundFile
{
    public static Dictionary<string, Sound> Read(string folder)
    {
        var sounds = new Dictionary<string, Sound>();
        foreach (var file in Directory.EnumerateFiles(folder, "*.json"))
        {
            using var json = JsonDocument.Parse(File.ReadAllBytes(file));
            // Names are shared by all files: Add throws when one comes a second time, in the same
            // file or another.
            foreach (var entry in json.RootElement.EnumerateObject())
                sounds.Add(entry.Name, Sound(entry.Value));
        }

        return sounds;
    }

    static Sound Sound(JsonElement json)
    {
        var sound = new Sound();
        foreach (var entry in json.EnumerateObject())
        {
            switch (entry.Name)
            {
                case "group": sound.Group = Enum.Parse<SoundGroup>(entry.Value.GetString()!, ignoreCase: true); break;
                case "loop": sound.Loop = entry.Value.GetBoolean(); break;
                case "continueOnLoop": sound.ContinueOnLoop = entry.Value.GetBoolean(); break;
                case "volume": sound.Volume = entry.Value.GetSingle(); break;
                // The list is filled at once, because its elements can't be read any more when
                // Read has disposed the document.
                case "clips": sound.Clips = [.. entry.Value.EnumerateArray().Select(Clip)]; break;
                default: throw Unknown(entry);
            }
        }

        // This waits until all entries are read, as "clips" may stand before "loop". It must also
        // come before a clip's Length or Samples are first asked for, since both keep their first
        // result.
        foreach (var clip in sound.Clips)
            clip.Seamless = sound.Loop;
        return sound;
    }

    static SoundClip Clip(JsonElement json)
    {
        var clip = new SoundClip();
        foreach (var entry in json.EnumerateObject())
        {
            switch (entry.Name)
            {
                case "tempo": clip.Tempo = entry.Value.GetDouble(); break;
                case "room": clip.Room = entry.Value.GetSingle(); break;
                case "parts": clip.Parts = [.. entry.Value.EnumerateArray().Select(Part)]; break;
                default: throw Unknown(entry);
            }
        }

        return clip;
    }

    static SoundPart Part(JsonElement json)
    {
        var part = new SoundPart();
        foreach (var entry in json.EnumerateObject())
        {
            switch (entry.Name)
            {
                case "tone": part.Tone = Enum.Parse<Tone>(entry.Value.GetString()!, ignoreCase: true); break;
                case "notes": part.Notes = entry.Value.GetString()!; break;
                case "times": part.Times = entry.Value.GetInt32(); break;
                case "at": part.At = entry.Value.GetDouble(); break;
                case "volume": part.Volume = entry.Value.GetSingle(); break;
                case "attack": part.Attack = entry.Value.GetDouble(); break;
                // Above 0, a note lasts this long whatever its beats; otherwise it lasts its beats
                // plus "release".
                case "ring": part.Ring = entry.Value.GetDouble(); break;
                case "release": part.Release = entry.Value.GetDouble(); break;
                case "cutoff": part.Cutoff = entry.Value.GetSingle(); break;
                case "focus": part.Focus = entry.Value.GetSingle(); break;
                case "side": part.Side = entry.Value.GetSingle(); break;
                default: throw Unknown(entry);
            }
        }

        return part;
    }

    static FormatException Unknown(JsonProperty entry) => new($"content/sounds: \"{entry.Name}\" means nothing.");
}

using System.Text.Json.Serialization;

namespace Brelta.Engine;

/// <summary>One named sound of <c>content/sounds.json</c>.</summary>
public sealed record Sound : IJsonOnDeserialized
{
    [JsonInclude] public SoundGroup Group { get; internal set; }

    /// <summary>Goes on until it is stopped.</summary>
    [JsonInclude] public bool Loop { get; internal set; }

    /// <summary>When stopped, a looping sound first plays its clip to the end.</summary>
    [JsonInclude] public bool ContinueOnLoop { get; internal set; }

    [JsonInclude] public float Volume { get; internal set; } = 1;

    /// <summary>Variants, of which each play takes one by chance.</summary>
    [JsonInclude] public IReadOnlyList<SoundClip> Clips { get; internal set; } = [];

    void IJsonOnDeserialized.OnDeserialized()
    {
        foreach (var clip in Clips)
            clip.Seamless = Loop;
    }
}

namespace Brelta.Engine;

/// <summary>One named sound of <c>content/sounds</c>.</summary>
public sealed class Sound
{
    public SoundGroup Group { get; internal set; }

    /// <summary>Goes on until it is stopped.</summary>
    public bool Loop { get; internal set; }

    /// <summary>When stopped, a looping sound first plays its clip to the end.</summary>
    public bool ContinueOnLoop { get; internal set; }

    public float Volume { get; internal set; } = 1;

    /// <summary>Variants, of which each play takes one by chance.</summary>
    public IReadOnlyList<SoundClip> Clips { get; internal set; } = [];
}

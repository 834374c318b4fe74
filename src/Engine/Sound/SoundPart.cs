namespace Brelta.Engine;

enum Tone
{
    /// <summary>Pure and soft.</summary>
    Sine,

    /// <summary>Warm and full, for held notes.</summary>
    Reed,

    /// <summary>A plucked or struck string.</summary>
    String,

    Bell,

    /// <summary>A wooden bar.</summary>
    Wood,

    /// <summary>Air: its pitch is where it hisses.</summary>
    Noise,
}

/// <summary>One voice of a <see cref="SoundClip"/>.</summary>
sealed class SoundPart
{
    public Tone Tone { get; set; }

    /// <summary>See <see cref="Note.Read"/>.</summary>
    public string Notes { get; set; } = "a4";

    /// <summary>Plays the notes so many times in a row.</summary>
    public int Times { get; set; } = 1;

    /// <summary>The beat on which it begins.</summary>
    public double At { get; set; }

    public float Volume { get; set; } = 1;

    /// <summary>Seconds until a note is at its loudest.</summary>
    public double Attack { get; set; } = 0.002;

    /// <summary>Seconds in which a struck note dies away. Without it, notes are held for their length.</summary>
    public double Ring { get; set; }

    /// <summary>Seconds in which a held note ends.</summary>
    public double Release { get; set; } = 0.03;

    /// <summary>Takes away what is higher than this many hertz.</summary>
    public float Cutoff { get; set; }

    /// <summary>For air: how narrow its pitch is, 1 wide to 20 almost a whistle.</summary>
    public float Focus { get; set; } = 2;

    /// <summary>-1 left to 1 right.</summary>
    public float Side { get; set; }

    public bool IsHeld => Ring <= 0;
}

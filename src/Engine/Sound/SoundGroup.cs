namespace Brelta.Engine;

/// <summary>Sounds whose volume is set together.</summary>
public enum SoundGroup { Sound, Music }

namespace Brelta.Client;

public sealed record SettingsData(bool SoundMute = false, bool MusicMute = false, bool VibrationMute = false);

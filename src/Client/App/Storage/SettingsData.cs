/*
 * Holds three mute switches, all off unless the caller sets them.
 */
namespace Brelta.Client;

[Spare]
public sealed record SettingsData(bool SoundMute = false, bool MusicMute = false, bool VibrationMute = false);

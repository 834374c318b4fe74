/*
 * Publishes VoiceTrial's measured delay as the figure "voice-delay-ms".
 */
namespace Brelta.Bench;

static class VoiceDelay
{
    [Figure("voice-delay-ms")]
    static double FromMicrophoneToMixer() => VoiceTrial.MeasureDelay();
}

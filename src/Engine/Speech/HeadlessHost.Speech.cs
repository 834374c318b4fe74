namespace Brelta.Engine;

public partial class HeadlessHost
{
    public FedInput Microphone => (FedInput)Audio.Input;

    /// <summary>Takes the next moment of speech from the mixer, as a speaker would: left and right in turn.</summary>
    public float[] Listen(double seconds)
    {
        var output = new float[2 * (int)Math.Round(seconds * Synth.Rate)];
        Audio.Mixer.Mix(output);
        return output;
    }
}

namespace Brelta.Client;

/// <summary>Plays sounds by name: <c>AudioManager.Play("Coin")</c>.</summary>
public static class AudioManager
{
    public static void Play(string name, double delay = 0) { }

    public static void Stop(string name) { }
}

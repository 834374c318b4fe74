namespace Brelta.Client;

/// <summary>Lets the player feel what happens, unless they have switched that off. A desktop notes it and stays still.</summary>
public static class HapticManager
{
    public const string ActiveHapticKey = "ActiveHaptic";

    const int Remembered = 50;

    sealed class Recorder : Queue<string>;

    /// <summary>What a phone would have done lately.</summary>
    public static IReadOnlyCollection<string> Felt => Host.Current.Own<Recorder>();

    public static bool IsHapticEnabled
    {
        get => Preferences.Current.GetInt(ActiveHapticKey, 1) == 1;
        set => Preferences.Current.Set(ActiveHapticKey, value ? 1 : 0);
    }

    [Spare]
    public static void ToggleHaptic() => IsHapticEnabled = !IsHapticEnabled;

    public static void Haptic(HapticKind kind) => Feel(kind.ToString());

    public static void AndroidVibrate(int milliseconds, int amplitude) => Feel($"{milliseconds} ms at {amplitude}");

    static void Feel(string pattern)
    {
        if (!IsHapticEnabled)
            return;
        var felt = Host.Current.Own<Recorder>();
        if (felt.Count == Remembered)
            felt.Dequeue();
        felt.Enqueue(pattern);
    }
}

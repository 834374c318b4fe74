namespace Brelta.Client;

/// <summary>A number in the digits of the language. It can run to a new value, so that the player sees what was won or spent.</summary>
public sealed class Counter : TextPrefab
{
    /// <summary>Shown at once. While it runs, the number that it runs to.</summary>
    public long Value
    {
        get;
        set
        {
            Host.Tweens.Kill(this, nameof(CountTo));
            field = value;
            Show(value);
        }
    }

    /// <summary>Written before the number, such as a sign.</summary>
    public string Prefix { get; set { field = value; Show(Value); } } = "";

    /// <summary>Whether thousands are set apart.</summary>
    public bool Grouped { get; set; } = true;

    /// <summary>Runs from the number that it shows to another one.</summary>
    public Tween CountTo(long value, double seconds = 1)
    {
        var from = shown;
        Value = value;
        Show(from);
        return Motions.Count(this, from, value, seconds, Show).Named(nameof(CountTo));
    }

    long shown;

    void Show(long value)
    {
        shown = value;
        SetText(Prefix + (Grouped ? LocalizationManager.FormatNumber(value) : $"{value}"));
    }
}

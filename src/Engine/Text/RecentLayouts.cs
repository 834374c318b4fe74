namespace Brelta.Engine;

/// <summary>The texts that were set last. Amounts, names and the words of a panel come again and again, and setting one takes long.</summary>
sealed class RecentLayouts
{
    const int Generation = 500;

    /// <summary>When the newer half is full, what was not asked for since the last time is dropped.</summary>
    Dictionary<Key, TextLayout> newer = [], older = [];

    /// <summary>All that a layout depends on.</summary>
    public readonly record struct Key(string Text, float Size, Weight Weight, bool IsVerbatim, bool RightToLeft, float LineHeight, float? Width, int? MaxLines);

    public TextLayout? Find(Key key) => newer.GetValueOrDefault(key) ?? (older.Remove(key, out var layout) ? Keep(key, layout) : null);

    public TextLayout Keep(Key key, TextLayout layout)
    {
        if (newer.Count >= Generation)
        {
            older = newer;
            newer = [];
        }
        return newer[key] = layout;
    }
}

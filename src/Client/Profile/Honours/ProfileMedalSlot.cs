namespace Brelta.Client;

/// <summary>One medal and how often it was won. It is pale until the first time.</summary>
public sealed class ProfileMedalSlot : Column
{
    public readonly ProfileMedalServerKey key;
    public readonly Counter countText = new() { FontSize = 34, Weight = Weight.Bold, Align = TextAlign.Center };
    readonly Medal medal;

    public ProfileMedalSlot(ProfileMedalServerKey key)
    {
        this.key = key;
        Across = Align.Center;
        Grow = 1;
        Add(medal = new Medal(key, 112), countText);
    }

    public void Bind(IReadOnlyDictionary<string, int>? medals)
    {
        countText.Value = medals?.GetValueOrDefault(key.ToServerKey()) ?? 0;
        (medal.Alpha, countText.Color) = countText.Value > 0 ? (1, Look.Ink) : (0.25f, Look.Grey);
    }
}

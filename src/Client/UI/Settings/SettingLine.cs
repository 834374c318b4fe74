namespace Brelta.Client;

/// <summary>One line of the settings: what it is about, and what it stands on.</summary>
public sealed class SettingLine : RowCard
{
    public SettingLine(string icon, string key, Node end) : base(
        new Image(icon) { Width = 52, Height = 52, Tint = Look.SoftInk }, new TextPrefab(key) { Grow = 1 }, end) => Height = 104;
}

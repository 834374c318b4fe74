/*
 * Builds a pressable card from a tag and its display text, with a globe for the tag "en" and a map
 * pin for the others, and keeps the tag readable.
 */
namespace Brelta.Client;

/// <summary>One city to choose.</summary>
public sealed class CityTagHolder : Card
{
    public CityTagHolder(string tag, string display)
    {
        Tag = tag;
        Radius = Look.RowRadius;
        Padding = new Edges(22, 24);
        var tagText = new TextPrefab(fontSize: 34) { Weight = Weight.Bold, Grow = 1, MaxLines = 1, MinFontSize = Look.Tiny };
        tagText.SetText(display);
        Add(new Row { Gap = 14, Children = [new Image(tag == "en" ? "globe" : "map-pin") { Width = 48, Height = 48 }, tagText] });
    }

    public string Tag { get; }
}

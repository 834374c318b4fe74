/*
 * Draws a section's title with a line on either side; both lines have the same Grow, so they share
 * the width that the title leaves over.
 */
namespace Brelta.Client;

/// <summary>The name of a section, between two lines.</summary>
public sealed class ProfileHeading : Row
{
    public ProfileHeading(string key)
    {
        Gap = 20;
        Padding = new Edges(8, 10, 8, 0);
        Add(new Rule(), new TextPrefab(key, 34) { Weight = Weight.Bold, Color = Look.SoftInk }, new Rule());
    }

    sealed class Rule : Node
    {
        public Rule() => (Grow, Height) = (1, 4);

        protected override void Draw(Painter painter) => painter.Fill(Area, Look.Hollow, 2);
    }
}

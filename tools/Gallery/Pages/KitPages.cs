/*
 * Lays out the kit's buttons in one column: a large one alone, then rows of two and four in
 * different tones, with and without pictures.
 */
using System.Numerics;

namespace Brelta.Gallery;

static class KitPages
{
    static Button Button(string persian, string english, Tone tone, string? picture = null, ButtonSize size = ButtonSize.Normal)
    {
        var button = new Button(null, tone, picture, size);
        // The text is set on the label itself, picked by the direction of the current language.
        button.Label.SetText(LocalizationManager.IsRightToLeft ? persian : english);
        return button;
    }

    [Page]
    static Node Kit()
    {
        var column = new Column
        {
            Padding = 40,
            Gap = 30,
            Children =
            [
                Button("بازی آنلاین", "Play online", Tone.Green, "die", ButtonSize.Large),
                new Row { Gap = 24, Children = [Button("آفلاین", "Offline", Tone.Gold, "robot"), Button("با دوستان", "With friends", Tone.Blue, "hug")] },
                new Row { Gap = 24, Children = [Button("رد کردن", "Pass", Tone.Grey), Button("فروختن", "Sell", Tone.Red, "money-bag"), new IconButton("tomato", Tone.Red), new IconButton("icon-cog", Tone.Blue)] },
            ],
        };
        // Text buttons in the rows share the free width, while icon buttons keep their own. The
        // large button stands in no row and is left alone.
        foreach (var row in column.FindAll<Row>().ToArray())
        {
            foreach (var button in row.Children.OfType<Button>().Where(button => button is not IconButton))
                button.Grow = 1;
        }

        return column;
    }
}

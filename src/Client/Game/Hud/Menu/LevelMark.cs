/*
 * Shows a level number over a square star as high as the menu strip, hidden until MenuPanel sets a
 * level above zero.
 */
namespace Brelta.Client;

/// <summary>The player's level on a star. Somebody without a record has none.</summary>
sealed class LevelMark : Node
{
    readonly TextPrefab levelNumberText = new(fontSize: 34) { Weight = Weight.Bold, Color = Tone.Gold.Text, Align = TextAlign.Center, MinFontSize = 20, Place = Place.Fill(20, 8) };

    public LevelMark()
    {
        Width = MenuPanel.StripHeight;
        Height = MenuPanel.StripHeight;
        Active = false;
        Add(new Image("star"), levelNumberText);
    }

    public int Level
    {
        set
        {
            levelNumberText.SetText(value.ToString());
            // A later level of zero or less hides the star again.
            Active = value > 0;
        }
    }
}

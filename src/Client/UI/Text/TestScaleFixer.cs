namespace Brelta.Client;

/// <summary>Shows beside a field how many characters it has and may have: 7 / 12. It flashes when the player wants more.</summary>
public sealed class TestScaleFixer : Row
{
    readonly TextPrefab fixedText = new(fontSize: Look.Small) { Color = Look.SoftInk };
    readonly TextPrefab updatingText = new(fontSize: Look.Small) { Color = Look.SoftInk };
    readonly TextPrefab[] uiUpdateTexts;
    readonly Color originalColor = Look.SoftInk;
    readonly int maxCharacterCount;

    public Color textErrorColor = Look.Red;

    public TestScaleFixer(int maxCharacterCount)
    {
        this.maxCharacterCount = maxCharacterCount;
        uiUpdateTexts = [updatingText, fixedText];
        // The count stands on the left, as in every other pair of numbers, whichever way the texts around it are read.
        Gap = 8;
        Direction = Direction.LeftToRight;
        var stroke = new TextPrefab(fontSize: Look.Small) { Color = Look.SoftInk };
        stroke.SetText("/");
        Add(updatingText, stroke, fixedText);
        fixedText.SetText($"{maxCharacterCount}");
        ClearText();
    }

    public int Limit => maxCharacterCount;

    public void UpdateText(string? text) => updatingText.SetText($"{text?.Length ?? 0}");

    public void ClearText() => UpdateText("");

    /// <summary>Whether a text fits. When it doesn't, the player sees and feels it.</summary>
    public bool CanUpdateText(string text)
    {
        if (text.Length <= maxCharacterCount)
            return true;
        foreach (var label in uiUpdateTexts)
        {
            Host.Tweens.Kill(label);
            Fade(label, label.Color, textErrorColor, 0.3).Then(() => Fade(label, textErrorColor, originalColor, 0.5));
        }

        HapticManager.Haptic(HapticKind.Failure);
        return false;
    }

    static Tween Fade(TextPrefab label, Color from, Color to, double seconds) =>
        Tween.Value(label, 0, 1, seconds, share => label.Color = Color.Mix(from, to, share)).OnRealTime();
}

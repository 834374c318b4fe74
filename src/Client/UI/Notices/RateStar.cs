/*
 * Shows itself filled or as a grey outline; a press only runs the given actions, and lighting it
 * is up to the owner.
 */
namespace Brelta.Client;

/// <summary>One star of a rating.</summary>
public sealed class RateStar : Pressable
{
    readonly Image starImage = new();

    public RateStar()
    {
        Height = 140;
        Add(starImage);
        SetActive(false);
    }

    /// <summary>
    /// Adds to earlier actions and doesn't replace them.
    /// </summary>
    public void SetAction(Action? action) => Pressed += action;

    public void SetActive(bool on)
    {
        starImage.Picture = Host.Content.Picture(on ? "star" : "icon-star-outline");
        starImage.Tint = on ? null : Look.Grey;
    }
}

namespace Brelta.Client;

/// <summary>One step of a guide.</summary>
public sealed class InformationItems : RowCard
{
    const float SwipeOffset = 900;

    readonly Image iconImage = new() { Width = 96, Height = 96 };
    readonly TextPrefab titleText = new() { Grow = 1, Wrap = true };

    public InformationItems() => Line.Add(iconImage, titleText);

    public void Setup(TutorialItemData step)
    {
        iconImage.Picture = Host.Content.Picture(step.icon);
        titleText.SetLocalizedText(step.title);
    }

    public void PlaySwipeIn(float delay)
    {
        // Until its turn comes it would show at the edge of the screen.
        Alpha = 0;
        InformationPopup.SwipeIn(this, SwipeOffset)
            .CallAt(0, () =>
            {
                Alpha = 1;
                AudioManager.Play("Swipe");
            })
            .After(delay);
    }
}

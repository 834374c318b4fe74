namespace Brelta.Client;

/// <summary>One step of a guide.</summary>
public sealed class InformationItems : RowCard
{
    const float SwipeInDuration = 0.14f;
    const float SwipeOvershootDuration = 0.1f;
    const float SwipeOffset = 900;
    const float SwipeOvershootPx = 48;

    readonly Image iconImage;
    readonly TextPrefab titleText;

    public InformationItems() : this(new Image { Width = 96, Height = 96 }, new TextPrefab { Grow = 1, Wrap = true }) { }

    InformationItems(Image icon, TextPrefab title) : base(icon, title) => (iconImage, titleText) = (icon, title);

    public void Setup(TutorialItemData step)
    {
        iconImage.Picture = Host.Content.Picture(step.icon);
        titleText.SetLocalizedText(step.title);
    }

    public void PlaySwipeIn(float delay)
    {
        // Until its turn comes it would show at the edge of the screen.
        Alpha = 0;
        InformationPopup.SwipeIn(this, SwipeOffset, SwipeInDuration, SwipeOvershootPx, SwipeOvershootDuration)
            .CallAt(0, () =>
            {
                Alpha = 1;
                AudioManager.Play("Swipe");
            })
            .After(delay);
    }
}

/*
 * Builds a guide out of tutorial data on one sheet. Setup looks up the guide by its type, sets the
 * title and adds one row for each step, while SwipeIn makes the motion that the title and the rows
 * share. The rows fly in one by one because each gets a longer delay.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Explains how a part of the game works. Its title and then its steps fly in one after the other.</summary>
public sealed class InformationPopup : Popup
{
    const float StaggerDelay = 0.2f;
    const float TitleSwipeOffset = 400;
    const float TitleSwipeDuration = 0.14f;
    const float TitleSwipeOvershootDuration = 0.1f;
    const float TitleSwipeOvershootPx = 48;

    readonly Sheet sheet = new(null, Look.Blue, "light-bulb") { Width = 940, Gap = 20 };

    public IReadOnlyList<BaseTutorialScriptableObject> tutorials = BaseTutorialScriptableObject.All;

    public InformationPopup()
    {
        closeButton = sheet.AddCloseButton();
        Body = sheet;
        CloseOnPressBeside();
    }

    public void Setup(TutorialTypes type)
    {
        // A type without a guide leaves the sheet with neither title nor steps.
        if (tutorials.FirstOrDefault(guide => guide.tutorialType == type) is not { } guide)
            return;
        sheet.Title.SetLocalizedText(guide.title);
        PlayTitleSwipeIn();
        foreach (var (index, step) in guide.steps.Index())
        {
            var row = sheet.Add(new InformationItems { Pale = index % 2 == 1 });
            row.Setup(step);
            // The first row starts at once, the third (index 2) after 0.4 seconds.
            row.PlaySwipeIn(index * StaggerDelay);
        }
    }

    public void PlayTitleSwipeIn() => SwipeIn(sheet.Title, TitleSwipeOffset);

    /// <summary>From the right, a little beyond its place, and back to it.</summary>
    internal static Sequence SwipeIn(Node node, float offset)
    {
        // Read before the node is pushed aside, since both moves are measured from it. With a rest
        // of 0 and an offset of 400, X starts at 400, runs to -48 and ends at 0.
        var rest = node.Offset;
        Host.Tweens.Kill(node);
        node.Offset = rest + new Vector2(offset, 0);
        return new Sequence(node)
            .Add(node.MoveTo(rest - new Vector2(TitleSwipeOvershootPx, 0), TitleSwipeDuration))
            .Add(node.MoveTo(rest, TitleSwipeOvershootDuration));
    }
}

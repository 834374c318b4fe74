namespace Brelta.Client;

static class Scrolling
{
    /// <summary>As near to the middle as the ends allow.</summary>
    /// <param name="part">A child of the view's content.</param>
    public static void BringToMiddle(this ScrollView view, Node part, double seconds)
    {
        Host.Current.Arrange();
        var position = view.Padding.Top + part.Bounds.Center.Y - view.Size.Y / 2;
        if (seconds > 0)
            view.ScrollTo(position, seconds, Ease.InOutQuad);
        else
            view.JumpTo(position);
    }
}

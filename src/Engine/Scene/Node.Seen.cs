namespace Brelta.Engine;

public partial class Node
{
    double cameAt;

    /// <summary>
    /// Since when the player sees it where it is and as it is, by <see cref="ClockKind.Real"/>. It may have come, moved or faded in together
    /// with whatever it stands in. Swelling and turning don't count: that is how things ask to be pressed.
    /// </summary>
    public double SeenSince => Math.Max(cameAt, Parent?.SeenSince ?? 0);

    /// <summary>Says that it is something else from now on for whoever was about to press it.</summary>
    public void ComeAnew()
    {
        if (activeInTree)
            cameAt = Host.Clock.Real;
    }
}

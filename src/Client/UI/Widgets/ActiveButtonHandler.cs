namespace Brelta.Client;

/// <summary>Makes a button bounce as long as a gift waits behind it.</summary>
[Spare]
public sealed class ActiveButtonHandler(Button button)
{
    const double punchDuration = 0.6;
    const float punchStrength = 10;

    readonly float initialHeight = button.Offset.Y;
    Tween? bounce;
    Action? listener;

    public void SetupPunch(bool haveUnClaimedGift, Action? onClick)
    {
        // It is set up again with every refresh: what it did before must not be done twice.
        button.Pressed -= listener;
        button.Pressed += listener = onClick;
        bounce?.Kill();
        button.Offset = button.Offset with { Y = initialHeight };
        if (haveUnClaimedGift)
            bounce = button.PunchOffset(new(0, punchStrength), punchDuration, vibrato: 5, elasticity: 0.5f).Repeat(how: Loop.Yoyo);
    }
}

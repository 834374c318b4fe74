namespace Brelta.Client;

/// <summary>One slot of the wheel as the server describes it.</summary>
public sealed class WheelCanonicalSlotEntry
{
    public int index;
    public string? label, label_fa, label_en;
    public RewardDto? reward;
    public bool special;

    [Spare]
    public string LocalizedLabel => LocalizationManager.Pick(label_fa, label_en, label);
}

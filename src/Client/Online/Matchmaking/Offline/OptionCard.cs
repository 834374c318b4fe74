namespace Brelta.Client;

/// <summary>One of a few things to choose from. The chosen one has a golden frame and a tick.</summary>
sealed class OptionCard : Card
{
    readonly Tick check = new() { Floats = true, Place = Place.TopEnd(64, 64, -16, -16), Active = false };

    /// <param name="name">The key of its name.</param>
    public OptionCard(Node picture, string name)
    {
        Grow = 1;
        Height = 260;
        Add(new Column
        {
            Along = Align.Center,
            Gap = 10,
            Children = [picture, new TextPrefab(name, 36) { Weight = Weight.Bold, Align = TextAlign.Center }],
        });
        Add(check);
    }

    public bool IsChosen
    {
        get => Selected;
        set
        {
            if (value && !Selected && ActiveInTree)
                check.PunchScale(0.3f, 0.3, vibrato: 4);
            Selected = check.Active = value;
        }
    }

    /// <summary>What is chosen already can't be chosen again.</summary>
    protected override bool Answers => base.Answers && !IsChosen;
}

namespace Brelta.Client;

/// <summary>The row of a profile that names the player's clan, and leads to it.</summary>
public sealed class GroupData : Row
{
    public readonly IconButton clanDetailsButton = new("icon-information", Tone.Blue, 88);

    readonly Avatar groupAvatar = new(null, 96) { Ring = Look.Blue };
    readonly TextPrefab groupName = new() { Weight = Weight.Bold, Grow = 1, MinFontSize = Look.Tiny };

    public GroupData()
    {
        Height = 124;
        Gap = 20;
        Padding = new Edges(20, 0);
        Add(groupAvatar, groupName, clanDetailsButton);
    }

    public void SetData(Picture? picture, string? name)
    {
        if (IsDestroyed)
            return;
        Active = groupAvatar.Active = true;
        groupAvatar.Face.Picture = picture;
        groupName.SetPlayerText(name);
    }

    /// <summary>Shows that the player has no clan.</summary>
    public void DeActiveAvatar()
    {
        if (IsDestroyed)
            return;
        Active = true;
        groupAvatar.Active = false;
        groupName.SetText(LocalizationManager.Get("clan.not_member_any_clan"));
        SetupClanDetailsButton(false, null);
    }

    /// <summary>The button stays in sight even when it leads nowhere.</summary>
    public void SetupClanDetailsButton(bool usable, Action? onPressed) =>
        (clanDetailsButton.Interactable, clanDetailsButton.Pressed) = (usable, usable ? onPressed : null);

    protected override void Draw(Painter painter) => painter.Fill(Area, Color.White, Look.RowRadius);
}

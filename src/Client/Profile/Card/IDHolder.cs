namespace Brelta.Client;

/// <summary>A player's code, with a button that copies it.</summary>
public sealed class IDHolder : RowCard
{
    readonly TextPrefab inviteCode = new(fontSize: 52) { Weight = Weight.Bold, Align = TextAlign.Center, Grow = 1 };

    public IDHolder()
    {
        copyInviteCodeButton.Pressed = () =>
        {
            Host.Clipboard = inviteCode.GetText();
            TextCautionNotif.instance?.ShowSuccess(ServiceLocator.Get<StaticData>().playerUserIdCopiedMessage);
        };
        Height = 116;
        Line.Add(new TextPrefab("user_id.label", 34) { Color = Look.SoftInk }, inviteCode, copyInviteCodeButton);
    }

    public IconButton copyInviteCodeButton { get; } = new("icon-copy", Tone.Blue, 88) { Active = false };

    public void Initialize(string? code, bool showCopy)
    {
        // As it is typed: its digits stay what they are.
        inviteCode.SetPlayerText(code);
        copyInviteCodeButton.Active = showCopy;
    }
}

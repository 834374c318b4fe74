namespace Brelta.Client;

/// <summary>
/// The own controls of the person who holds the device, below the table: another roll of the die, the way home and the
/// microphone. A seat that has them is that person's seat.
/// </summary>
public sealed partial class ThisPlayerUI : Row
{
    public const float ControlsHeight = 124;

    readonly PlayerVoiceHandler voiceHandler = new();

    public ThisPlayerUI()
    {
        (Height, Gap) = (ControlsHeight, 20);
        homeButton.Pressed = OnHomeClicked;
        Add(rerollObject, new Node { Grow = 1 }, homeButton, voiceHandler);
    }

    /// <param name="isOnline">Others can hear the person.</param>
    public void Initialize(Action onRerollClicked, int rerollPrice, int rerollTicketCount, bool isOnline)
    {
        rerollObject.Pressed = onRerollClicked;
        UpdateRerollStat(rerollPrice, rerollTicketCount);
        voiceHandler.Active = isOnline;
    }
}

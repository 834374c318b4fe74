namespace Brelta.Client;

/// <summary>
/// Asks before a window closes with which an online match would end. It stands in front of all scenes, whatever they show, and stays while
/// they change.
/// </summary>
public sealed class QuitQuestion : ConfirmationPopup
{
    /// <summary>Whoever closes the window again after this time has read the question. A double click hasn't.</summary>
    const double ReadingSeconds = 1;

    bool hasBeenRead;

    QuitQuestion()
    {
        // In front of the scenes, behind what guards the presses on them.
        Layer = 1;
        InitializeWithoutClose(LocalizationManager.Get("app.quit_ends_match"), Host.Quit);
        Warn("home.quit", "home.stay");
    }

    /// <param name="endsMatch">Whether somebody's match would end with this window now.</param>
    public static void Stand(Host host, Func<bool> endsMatch) => host.MayClose = () => !endsMatch() || IsAnswered();

    static bool IsAnswered()
    {
        if (Host.Root.Find<QuitQuestion>() is { } open)
            return open.hasBeenRead;
        Host.Root.Add(new QuitQuestion()).OnOpen();
        return false;
    }

    public override void OnOpen()
    {
        base.OnOpen();
        After(ReadingSeconds, () => hasBeenRead = true, ClockKind.Real);
    }

    public override void ClosePopup()
    {
        LeaveTrace();
        Destroy();
    }
}

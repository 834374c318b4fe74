namespace Brelta.Client;

/// <summary>
/// A dialog over whatever is shown. It builds its <see cref="Body"/> in its constructor, is opened by its class
/// (<c>await ClientCoordinator.Instance.OpenPopup&lt;SettingPopup&gt;()</c>) and is destroyed when it closes.
/// <see cref="ConfirmationPopup"/> is a good one to begin from.
/// </summary>
public abstract class Popup : Screen
{
    /// <summary>Hardly any popup is waited for longer, whatever becomes of its content.</summary>
    const double MaxAbsence = 1;

    protected PopupFrame? frame;

    /// <summary>An exclusive popup waits, hidden, until no other exclusive one is showing.</summary>
    protected bool cantBeOpenWithOthers;

    public bool CantOpenWithOthers => cantBeOpenWithOthers;

    public virtual BackKey BackKey => BackKey.Closes;

    /// <summary>Whether Return and Space press its green button. Not where a cross shows that it can also be left alone.</summary>
    internal virtual bool TakesPressKeys => !(HasCross && closeButton is IconButton);

    internal override Node? KeyTarget =>
        TakesPressKeys && FindAll<Button>().Where(button => button is { ActiveInTree: true, IsGreen: true }).ToArray() is [not PriceButton and var only] ? only : null;

    /// <summary>Whether it closes when something was done in it and no answer came. What follows the server by itself can stay.</summary>
    public virtual bool ClosesWithoutAnswer => true;

    /// <summary>Whether it stays open while a lost line is mended and home opens anew: as long as something stands in its fields.</summary>
    /// <param name="isSamePlayer">Else another one takes over, or nobody is known yet.</param>
    internal virtual bool OutlivesBreak(bool isSamePlayer) =>
        isSamePlayer && FindAll<TextField>().Any(field => !string.IsNullOrWhiteSpace(field.Text));

    /// <summary>What pops up in the middle of the darkened screen. To be set once, in the constructor.</summary>
    protected Node? Body
    {
        get => frame?.Body;
        set => frame = Add(new PopupFrame(value!));
    }

    /// <summary>Has a press beside the body close the popup, too: for those in which nothing waits for an answer.</summary>
    protected void CloseOnPressBeside() => frame!.Insert(1, new ClosePopupOnClick());

    protected override void OnCreated() => closeButton?.Pressed += ClosePopup;

    protected override void PlayOpenAnimation() => frame?.Arrive();

    /// <summary>
    /// For a body that would jump when its content comes: it arrives together with that, unless it is long in coming. Until then only the
    /// loading is seen. The content is to be fetched without an overlay of its own, which would cover a popup that has arrived without it.
    /// </summary>
    protected void ArriveWith(Func<Task> content, double maxAbsence = MaxAbsence) => Run(async () =>
    {
        var loading = content();
        if (loading.IsCompletedSuccessfully)
            return;
        frame!.HoldBack();
        try
        {
            await Await(LoadingSource.Popup, () => loading.EndsWithin(maxAbsence));
        }
        finally
        {
            if (!IsDestroyed)
                PlayOpenAnimation();
        }
        await loading;
    });

    /// <summary>Lets a popup arrive that has opened unseen and waited for its turn. A second press on the one before doesn't hit it.</summary>
    internal void TakeTurn()
    {
        Active = true;
        frame?.Arrive();
    }

    /// <summary>Lets the player see the popup go, although it is destroyed at once.</summary>
    internal void LeaveTrace() => frame?.LeaveTrace(this);

    public virtual void ClosePopup() => ClientCoordinator.Instance?.ClosePopup(this);

    public override bool HandleHardwareBackPress()
    {
        if (BackKey != BackKey.Closes)
            return false;
        if (!base.HandleHardwareBackPress())
            ClosePopup();
        return true;
    }
}

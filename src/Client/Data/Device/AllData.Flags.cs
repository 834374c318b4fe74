/*
 * Passes the marks of the first steps on to the loader, which keeps them in the device's
 * preferences. HaventChangedName alone comes from the player's record instead.
 */
namespace Brelta.Client;

// How far the player of this device has come with the first steps.
public sealed partial class AllData
{
    public bool IsNewUser => loader.IsNewUser;

    /// <summary>
    /// False while no player is known, too.
    /// </summary>
    public bool HaventChangedName => thisPlayer is { nameChangedCount: 0 };

    public bool HasPendingChangeNameOnReturnFromGame => loader.HasPendingChangeNameOnReturnFromGame;

    public bool HasAlreadyRunReturnFromGameFlow => loader.HasAlreadyRunReturnFromGameFlow;

    public bool HasEnteredGameAtLeastOnce => loader.HasEnteredGameAtLeastOnce;

    public void SetNewUserEntered() => loader.NewUserEntered();

    public void SetPendingChangeNameOnReturnFromGame() => loader.SetPendingChangeNameOnReturnFromGame();

    /// <summary>
    /// Clears the mark as it answers; HasPendingChangeNameOnReturnFromGame looks without clearing.
    /// </summary>
    public bool ConsumePendingChangeNameOnReturnFromGame() => loader.ConsumePendingChangeNameOnReturnFromGame();

    public void SetReturnFromGameFlowCompleted() => loader.SetReturnFromGameFlowCompleted();

    public void SetHasEnteredGameAtLeastOnce() => loader.SetHasEnteredGameAtLeastOnce();
}

/*
 * Keeps marks and last seen balances in the device's preferences, under keys from staticData. Most
 * marks count by the mere presence of their key, whatever its value; the pending change of name
 * counts only as 1 and is deleted once consumed. Writes go through Remember, which saves them at
 * once.
 */
namespace Brelta.Client;

// What this device remembers of its player, whichever account they use.
public sealed partial class Loader
{
    /// <summary>
    /// Can't be mistaken for a balance, since the setters store nothing below 0. So a last seen 0
    /// differs from none seen.
    /// </summary>
    const int NeverSeen = -1;

    /// <summary>Nobody has been through the first steps on this device yet.</summary>
    public bool IsNewUser => !Preferences.Current.Has(staticData.UserFirstEncounterKey);

    public bool HasPendingChangeNameOnReturnFromGame => Preferences.Current.GetInt(staticData.PendingChangeNameOnReturnFromGameKey) == 1;

    public bool HasAlreadyRunReturnFromGameFlow => Preferences.Current.Has(staticData.ReturnFromGameFlowCompletedKey);

    public bool HasEnteredGameAtLeastOnce => Preferences.Current.Has(staticData.HasEnteredGameAtLeastOnceKey);

    public void NewUserEntered() => Remember(staticData.UserFirstEncounterKey, 1);

    public void SetPendingChangeNameOnReturnFromGame() => Remember(staticData.PendingChangeNameOnReturnFromGameKey, 1);

    public bool ConsumePendingChangeNameOnReturnFromGame()
    {
        if (!HasPendingChangeNameOnReturnFromGame)
            return false;
        // Deleted and saved before the answer, so one mark gives true once, even if the program
        // ends right afterwards.
        Preferences.Current.Delete(staticData.PendingChangeNameOnReturnFromGameKey);
        Preferences.Current.Save();
        return true;
    }

    public void SetReturnFromGameFlowCompleted() => Remember(staticData.ReturnFromGameFlowCompletedKey, 1);

    public void SetHasEnteredGameAtLeastOnce() => Remember(staticData.HasEnteredGameAtLeastOnceKey, 1);

    [Spare]
    public int GetChallengesDiceInventoryLastSeen() => Preferences.Current.GetInt(staticData.ChallengesDiceInventoryLastSeenKey, NeverSeen);

    /// <summary>
    /// A balance of -3 is stored as 0, which keeps -1 free for NeverSeen.
    /// </summary>
    public void SetChallengesDiceInventoryLastSeen(int balance) => Remember(staticData.ChallengesDiceInventoryLastSeenKey, Math.Max(0, balance));

    public int GetBuildingTessikInventoryLastSeen() => Preferences.Current.GetInt(staticData.BuildingTessikInventoryLastSeenKey, NeverSeen);

    public void SetBuildingTessikInventoryLastSeen(int balance) => Remember(staticData.BuildingTessikInventoryLastSeenKey, Math.Max(0, balance));

    /// <summary>Saved at once: it must be there even when the program is killed.</summary>
    internal static void Remember(string key, int value)
    {
        Preferences.Current.Set(key, value);
        Preferences.Current.Save();
    }
}

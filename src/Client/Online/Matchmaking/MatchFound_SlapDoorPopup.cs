namespace Brelta.Client;

/// <summary>The door that closes over the lobby when a match was found, and opens on the board.</summary>
public partial class MatchFound_SlapDoorPopup : Popup
{
    public bool IsPersistedForSceneChange { get; private set; }

    /// <summary>From now on it stays in front while the scenes change behind it.</summary>
    public void PersistAcrossSceneLoad()
    {
        if (IsPersistedForSceneChange)
            return;
        IsPersistedForSceneChange = true;
        Host.Scenes.Keep(this);
    }
}

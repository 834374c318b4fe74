namespace Brelta.Client;

// Whether the people of this match talk to each other.
public partial class GameManager
{
    /// <summary>Null in a match without voice.</summary>
    public VoiceManager? voiceMng { get; private set; }

    /// <summary>Decided at the start; the setting holds from the next match on.</summary>
    public bool isVoiceChatActive { get; private set; }

    public static bool IsPlayerLocallyMuted(string? userId) => !string.IsNullOrWhiteSpace(userId) && PhotonVoicePlayerStates.GetValue(userId);

    void DecideOnVoice() => isVoiceChatActive = IsOnlineOrFakeOnline && (VoiceChatToggle.IsStoredOn || gameState.IsVoiceChatActive);

    /// <summary>A match that only looks online has no id, and so no room.</summary>
    void StartVoice()
    {
        if (!isVoiceChatActive)
            return;
        voiceMng ??= Add(new VoiceManager());
        voiceMng.Setup(thisPlayer?.GetThisPlayerUserId ?? "", activePlayerCount, isOnline && networkGameManager.HasMatch ? networkGameManager.MatchId : "");
    }
}

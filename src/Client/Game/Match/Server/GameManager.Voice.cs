namespace Brelta.Client;

// Whether the people of this match talk to each other.
public partial class GameManager
{
    /// <summary>Null in a match without voice.</summary>
    public VoiceManager? voiceMng { get; private set; }

    public bool isVoiceChatActive { get; private set; }

    public static bool IsPlayerLocallyMuted(string? userId) => !string.IsNullOrWhiteSpace(userId) && PhotonVoicePlayerStates.GetValue(userId);

    void DecideOnVoice() => isVoiceChatActive = IsOnlineOrFakeOnline && (VoiceChatToggle.IsStoredOn || gameState.IsVoiceChatActive);

    /// <summary>The setting was switched: the player enters or leaves the room of the running match.</summary>
    public void FollowVoiceSetting()
    {
        var wasActive = isVoiceChatActive;
        DecideOnVoice();
        if (isVoiceChatActive == wasActive)
            return;
        foreach (var seat in playerList.Take(activePlayerCount))
            seat.PrepareVoice();
        if (!isVoiceChatActive)
            voiceMng?.Leave();
        StartVoice();
    }

    /// <summary>A match that only looks online has no id, and so no room.</summary>
    void StartVoice()
    {
        if (!isVoiceChatActive)
            return;
        voiceMng ??= Add(new VoiceManager());
        voiceMng.Setup(thisPlayer?.GetThisPlayerUserId ?? "", activePlayerCount, isOnline && networkGameManager.HasMatch ? networkGameManager.MatchId : "");
    }
}

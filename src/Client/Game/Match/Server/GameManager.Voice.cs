namespace Brelta.Client;

// Whether the people of this match talk to each other.
public partial class GameManager
{
    /// <summary>Null in a match without voice.</summary>
    public VoiceManager? voiceMng { get; private set; }

    public bool isVoiceChatActive { get; private set; }

    /// <summary>The match's id, also while the line is lost. A match that only looks online has none, and so no room.</summary>
    string voiceRoom = "";

    public static bool IsBlocked(string? userId) => ServiceLocator.Get<AllData>().IsPlayerBlocked(userId);

    /// <summary>Blocked, and the mute that comes with it wasn't lifted.</summary>
    public static bool IsSilenced(string? userId) => IsBlocked(userId) && IsPlayerLocallyMuted(userId);

    /// <summary>A mute outlives the match. A block mutes as well, and what the button changes about that holds for this match only.</summary>
    static string MuteKey(string userId) => IsBlocked(userId) ? $"{Instance?.voiceRoom} {userId}" : userId;

    public static bool IsPlayerLocallyMuted(string? userId) =>
        !string.IsNullOrWhiteSpace(userId) && PhotonVoicePlayerStates.GetValue(MuteKey(userId), ifNew: IsBlocked(userId));

    public static void Mute(string userId, bool isMuted)
    {
        PhotonVoicePlayerStates.SetValue(MuteKey(userId), isMuted);
        Instance?.voiceMng?.SetMuteOtherByPlayerID(userId, isMuted);
    }

    void DecideOnVoice()
    {
        if (isOnline && networkGameManager.HasMatch)
            voiceRoom = networkGameManager.MatchId;
        isVoiceChatActive = IsOnlineOrFakeOnline && (VoiceChatToggle.IsStoredOn || gameState.IsVoiceChatActive);
    }

    /// <summary>The setting was switched: the player enters or leaves the room of the running match.</summary>
    public void FollowVoiceSetting()
    {
        var wasActive = isVoiceChatActive;
        DecideOnVoice();
        if (isVoiceChatActive == wasActive)
            return;
        playerList.ForEach(seat => seat.PrepareVoice());
        if (!isVoiceChatActive)
            voiceMng?.Leave();
        StartVoice();
    }

    /// <summary>The player has blocked or unblocked somebody. Their own button may be held just then.</summary>
    public void FollowBlocks()
    {
        foreach (var seat in playerList.Where(seat => !seat.isThisPlayer))
        {
            seat.PrepareVoice();
            if (IsSilenced(seat.GetThisPlayerUserId))
                seat.playerDisplay.Live()?.SetTalking(false);
        }
    }

    void StartVoice()
    {
        if (!isVoiceChatActive)
            return;
        voiceMng ??= Add(new VoiceManager());
        voiceMng.Setup(thisPlayer?.GetThisPlayerUserId ?? "", activePlayerCount, voiceRoom);
    }
}

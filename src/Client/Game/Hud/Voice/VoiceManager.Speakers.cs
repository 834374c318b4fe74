namespace Brelta.Client;

// The voices of the others. Nobody learns that they were muted.
public sealed partial class VoiceManager
{
    readonly Dictionary<int, SpeechStream> remoteSpeakers = [];
    readonly Dictionary<int, string> actorToUserId = [];

    void OnSpeakerLinked(int actor, string userId, SpeechStream speaker)
    {
        remoteSpeakers[actor] = speaker;
        if (userId == "")
            return;
        actorToUserId[actor] = userId;
        PhotonVoicePlayerStates.playerIdMaps[userId] = new PlayerVoiceData(actor);
        speaker.IsMuted = GameManager.IsPlayerLocallyMuted(userId);
    }

    /// <summary>Only who is in the room now counts: a number from an earlier room may be somebody else's here.</summary>
    public void SetMuteOtherByPlayerID(string userId, bool isMuted)
    {
        foreach (var (actor, _) in actorToUserId.Where(entry => entry.Value == userId))
            SetMuteOtherByPhotonstring(actor, isMuted);
    }

    public void SetMuteOtherByPhotonstring(int actor, bool isMuted) => remoteSpeakers.GetValueOrDefault(actor)?.IsMuted = isMuted;

    void ForgetSpeaker(int actor)
    {
        remoteSpeakers.Remove(actor);
        actorToUserId.Remove(actor);
    }

    void ForgetSpeakers()
    {
        remoteSpeakers.Clear();
        actorToUserId.Clear();
    }
}

namespace Brelta.Client;

public partial class ServerHandler
{
    sealed class VoicePassReply
    {
        public string? pass { get; set; }
    }

    /// <summary>What proves to the voice server that this player has a seat in the match; null when the server gives none.</summary>
    public Task<string?> GetVoicePassAsync(string matchId) => Guard("get_voice_pass failed: ", async () =>
        Wire.Read<VoicePassReply>(await Send("get_voice_pass", new { match_id = matchId }))?.pass, _ => null);
}

namespace Brelta.Server;

/// <summary>Lets one player into the room of one match, once and soon. The voice line is not encrypted, so a login never travels on it.</summary>
sealed record VoicePass(string Code, string UserId, string MatchId, DateTimeOffset GoodUntil);

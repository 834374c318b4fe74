namespace Brelta.Client;

/// <summary>Why a player is reported.</summary>
public enum PlayerReportType { InsultAndAbuse = 0, CheatingInGame = 1, InappropriateName = 2, Other = 3 }

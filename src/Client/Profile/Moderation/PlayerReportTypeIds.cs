namespace Brelta.Client;

/// <summary>The server's names for the reasons of a report.</summary>
public static class PlayerReportTypeIds
{
    public const string InsultAndAbuse = "insult_and_abuse";
    public const string CheatingInGame = "cheating_in_game";
    public const string InappropriateName = "inappropriate_name";
    public const string Other = "other";
}

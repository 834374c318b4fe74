namespace Brelta.Client;

public static class PartyGameMode
{
    /// <summary>The mode that an invitation names by word or number. One that names none is for four players.</summary>
    public static GameMode Read(string? text) => Enum.TryParse<GameMode>(text, out var mode) ? mode : GameMode.Online4Player;
}

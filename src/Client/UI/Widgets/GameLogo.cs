namespace Brelta.Client;

/// <summary>The name of the game in its own letters.</summary>
public sealed class GameLogo : TextPrefab
{
    public GameLogo() : base("home.logo", 150)
    {
        (Color, Shadow) = (Look.Cream, Look.DarkGold);
        (Weight, Align, MinFontSize) = (Weight.Bold, TextAlign.Center, 80);
    }
}

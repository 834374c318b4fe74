namespace Brelta.Client;

/// <summary>The name of the game in its own letters.</summary>
public sealed class GameLogo : TextPrefab
{
    public GameLogo() : base("home.logo", 150)
    {
        Color = Look.Cream;
        Shadow = Look.DarkGold;
        Weight = Weight.Bold;
        Align = TextAlign.Center;
        MinFontSize = 80;
    }
}

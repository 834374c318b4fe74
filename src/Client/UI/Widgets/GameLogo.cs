namespace Brelta.Client;

/// <summary>The name of the game in its own letters.</summary>
public sealed class GameLogo : Node
{
    public GameLogo()
    {
        var letters = Add(new TextPrefab("home.logo", 150)
        {
            Weight = Weight.Bold, Color = Look.Cream, Shadow = Look.DarkGold, Align = TextAlign.Center, MinFontSize = 80,
        });
        letters.Place = Place.Fill();
    }
}

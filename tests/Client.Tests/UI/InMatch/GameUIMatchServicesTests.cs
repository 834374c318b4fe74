/*
 * Checks the coins that fly between a point and the counter, and that a second instance of the
 * services gives way to the first.
 */
using System.Numerics;

namespace Brelta.Client.Tests.UI;

public sealed class GameUIMatchServicesTests() : ScreenFixture("Game")
{
    [Theory]
    [InlineData(25, 10)]
    [InlineData(-3, 3)]
    [InlineData(0, 0)]
    public void CoinsFlyBetweenAPointAndTheCounterAndAreGone(int count, int icons)
    {
        Game.Scenes.Root!.Add(new MenuPanel());
        var services = Game.Scenes.Root.Add(new GameUIMatchServices());
        services.coinIcon = Game.Scenes.Root.Add(new Image("coin") { Place = Place.TopStart(60, 60, 40, 40) });
        var counter = services.coinIcon.ScreenRect.Center;
        var point = new Vector2(500, 900);

        services.SpawnCoins(point, count);
        Game.Play(0.01);
        var flying = PopupUICanves.instance!.GetLayerParent(GameUILayer.Board);
        // So soon after the start the icon is still near where it set out: the point for a gain,
        // the counter for a loss.
        if (count != 0)
            Assert.Equal(0, Vector2.Distance(count > 0 ? point : counter, flying.Children[^1].ScreenRect.Center), 60f);
        Game.Play(0.3);
        Assert.Equal(icons, flying.FindAll<Image>().Count());
        Game.Play(0.8);
        Assert.Empty(flying.FindAll<Image>());
    }

    [Fact]
    public void TheFirstOneStaysAndSaysWhenTheMenuIsMissing()
    {
        var first = Game.Scenes.Root!.Add(new GameUIMatchServices());
        Assert.True(Game.Scenes.Root.Add(new GameUIMatchServices()).IsDestroyed);
        Assert.Same(first, GameUIMatchServices.Instance);
        // The second instance is destroyed without logging the error again.
        Assert.Single(Game.Lines, line => line.Level == LogLevel.Error && line.Text.Contains("MenuPanel"));
    }
}

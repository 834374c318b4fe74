/*
 * Plays a client against a whole world: it spends 5 of 30 gems, is refused 26 when 25 are left,
 * and finds 25 again after being killed and restarted.
 */
namespace Brelta.Client.Tests.Data;

public sealed class StoreOnServerTests
{
    [Fact]
    public void WhatTheServerTookStaysTakenAndItTakesNoMoreThanThereIs()
    {
        using var world = new World();
        var game = world.AtHome(me => me.Player.gem = 30);
        Assert.True(game.Wait(() => game.Get<AllData>().SecureDeductPlayerCurrency(5, 0)).Success);
        Assert.False(game.Wait(() => game.Get<AllData>().SecureDeductPlayerCurrency(26, 0)).Success);
        Assert.Equal(25, game.Get<AllData>().thisPlayer!.gem);
        game.Kill();
        Assert.Equal(25, game.StartAgain().PlayUntilHome().Get<AllData>().thisPlayer!.gem);
    }
}

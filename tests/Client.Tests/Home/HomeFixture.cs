namespace Brelta.Client.Tests;

/// <summary>A connected game, and what its home screen says.</summary>
public abstract class HomeFixture : ConnectionFixture
{
    protected static HomePanel Home => ClientCoordinator.Shown<HomePanel>()!;

    /// <summary>Somebody who has played before, and sees all that there is.</summary>
    protected Device Returning(int level = 9, string region = "fa", Action<Server.Account>? prepare = null) => World.NewDevice(region).AfterFirstMatch().AtHome(me =>
    {
        me.Player.level = level;
        prepare?.Invoke(me);
    });

    /// <summary>As on the way back from another screen or a match.</summary>
    protected static void Reopen(Device game)
    {
        game.Wait(() => ClientCoordinator.Instance!.ReOpenPanel<HomePanel>());
        game.PlayUntil(() => Home.InitialLoadComplete);
    }

    protected static void AssertToasts(Device game, Node button, string key, params object[] arguments)
    {
        game.Press(button);
        game.Play(0.3);
        Assert.Contains(TextCautionNotif.instance!.FindAll<Label>(), line => line.ActiveInTree && line.Text == LocalizationManager.GetFormatted(key, arguments));
        Assert.Equal(0, ClientCoordinator.Instance!.OpenAddressablePopupCount);
        game.Play(1.5);
    }
}

namespace Brelta.Client.Tests;

/// <summary>A world in which players claim things, and the steps that every claim has.</summary>
public abstract class RewardFixture : ConnectionFixture
{
    protected static void AssertToast(string key) => Assert.Equal(LocalizationManager.NormalizeForDisplay(LocalizationManager.Get(key)), TextCautionNotif.instance!.Find<Label>()!.Text);

    protected static T Arrived<T>(Device game) where T : Node
    {
        game.PlayUntil(() => game.Find<T>() is not null, atMost: 40);
        game.Play(1.5);
        return game.Find<T>()!;
    }

    protected static T OpenFromHome<T>(Device game, Func<HomePanel, Node> button) where T : Popup
    {
        game.Play(1);
        game.Press(button(game.Find<HomePanel>()!));
        return Arrived<T>(game);
    }

    /// <summary>As a double click on a slow line: the second press comes while the first still waits.</summary>
    protected static void PressTwice(Device game, Node button)
    {
        var place = button.ScreenRect.Center;
        game.Line.Delay = 0.2;
        game.Press(button);
        game.Press(place);
        game.Line.Delay = MemoryLine.UsualDelay;
    }

    protected static void Enter(Device game, InsertCodePopup popup, string code)
    {
        popup.inputField.Text = code;
        PressTwice(game, popup.okButton);
        game.Play(1);
    }

    /// <summary>Taps through the chest, whose counters and the top bar must end on what the server holds. Gives its cards.</summary>
    protected static IReadOnlyList<RewardHolder> EmptyChest(Device game)
    {
        var chest = Arrived<RewardPopup>(game);
        var held = game.Account.Player;
        foreach (var card in chest.Holders)
        {
            game.Press(chest.openChestButton);
            game.Play(3.5);
            if (card.item is RewardItem.Coin or RewardItem.Gem)
                Assert.Equal($"{(card.item == RewardItem.Coin ? held.coin : held.gem)}", chest.Find<RewardUI>()!.CounterText);
        }
        game.Press(chest.openChestButton);
        game.Play(2);
        game.Press(chest.openChestButton);
        game.Play(3);
        Assert.True(chest.IsDestroyed);
        var bar = game.Find<TopBarDataElements>()!;
        Assert.Equal(held.coin, bar.CoinCounterText.Value);
        Assert.Equal(held.gem, bar.GemCounterText.Value);
        return chest.Holders;
    }
}

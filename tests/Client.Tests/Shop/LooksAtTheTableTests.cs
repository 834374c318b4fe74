/*
 * Checks that the cosmetics an account wears show up wherever players are seen: at the table, on a
 * profile and on the screen that announces a match. Two of the tests run two devices in one world
 * and look at a player through the other's client; the third buys items and takes them into a bot
 * match. Pictures are compared by identity with the content of the device that shows them, so the
 * expected picture must come from that same device.
 */
namespace Brelta.Client.Tests.Shop;

public sealed class LooksAtTheTableTests : ShopFixture
{
    [Fact]
    public void EachSeesTheOthersLooksOnTheOwnBoardAndAPackBoughtInTheMatchCanBeSentAtOnce()
    {
        Start(me => (me.Player.current_dice, me.Player.current_pawn, me.Player.current_board, me.Player.gamesPlayed) = (36, 9, 4, OnlineMatch.GamesBefore));
        var sara = game;
        var mina = world.AtHome(me => (me.Player.current_avatar, me.Player.current_frame, me.Player.gamesPlayed) = (13, 22, OnlineMatch.GamesBefore));
        mina.Play(3);
        ClientCoordinator.Instance!.CloseAllPopups();
        var match = new OnlineMatch(GameMode.Online4Player, sara, mina);
        match.Players.ForEach(player => player.IsIdle = true);
        world.Play(8);

        var saraAtMinas = SeatOf(sara, on: mina);
        Assert.Equal(36, saraAtMinas.dice.Find<DiceFace>()!.Skin.ID);
        // Dice and pawn travel with their owner, but the board does not: Mina keeps her own board
        // 1 although Sara plays on board 4.
        Assert.Equal(1, mina.Find<BoardManager>()!.boardConfig!.ID);
        Assert.Same(mina.Content.Picture("Pawn9"), saraAtMinas.pawn.Token);
        var card = SeatOf(mina, on: sara).playerDisplay!.Find<Avatar>()!;
        Assert.Same(sara.Content.Picture("Avatar13"), card.Face.Picture);
        Assert.Same(Data.GetConfigById<FrameConfig>(CosmeticItemKind.frames, 22)!.face, ((Image)card.Frame!).Picture);
        Assert.Same(sara.Content.Picture("candle"), sara.Find<GameSettingOpenButton>()!.Icon!.Picture);

        Press(sara.Find<GameStickerOpenButton>()!);
        // The same title is pressed twice. While the pack is not owned the press opens its shop
        // popup; after the purchase it leads to the stickers, with no need to leave the match.
        Press(sara.Root.FindAll<StickerTitle>().ElementAt(1));
        Press(sara.Find<GameShopPopupTextSticker>()!.Find<PriceButton>()!);
        Press(sara.Root.FindAll<StickerTitle>().ElementAt(1));
        Press(sara.Find<StickerPanel>()!.Find<Sticker>()!);
        // Read on Mina's device, so the sticker has crossed the match and was not just drawn for
        // its sender.
        Assert.Equal("حالا می‌بینی!", mina.Find<Sticker>()!.Find<TextPrefab>()!.GetText());

        // Finds a player's seat as another device sees it. The user id is used because it is the
        // same on both devices, and Single fails if the player is missing or seated twice.
        static Player SeatOf(Device player, Device on)
        {
            var id = player.UserId;
            return on.Find<GameManager>()!.playerList.Single(seat => seat.config.playerInfo.UserId == id);
        }
    }

    [Fact]
    public void TheOthersLooksShowOnTheProfileAndOnTheDoor()
    {
        var mina = world.AtHome(me =>
        {
            me.Player.current_avatar = 13;
            me.Player.current_frame = 22;
            me.Player.current_banner = 24;
            me.Player.current_logo = 2;
            me.Player.playerName = "مینا";
            me.Player.current_dice = 5;
            me.Player.gamesPlayed = OnlineMatch.GamesBefore;
        });
        Start(me => me.Player.gamesPlayed = OnlineMatch.GamesBefore);
        var minasId = mina.UserId;
        var worn = mina.Account.Player;
        // The record is fetched by id through the viewer's own client, so the popup shows what the
        // server tells about Mina and nothing taken from her device.
        game.Wait(async () => await OthersProfilePopup.Show((await Data.GetPlayerInfo(minasId))!));
        game.Play(1);
        var profile = game.Find<OthersProfilePopup>()!;
        AssertWears(profile.profileHolder, worn);
        Assert.Equal("دریا", profile.Find<ProfileCosmeticItem>()!.Title);
        Press(profile.closeButton!);

        // Both ask for the same mode, so that the search can put them into one match.
        mina.Get<NetworkGameManager>().FindMatch(GameMode.Online4Player);
        game.Get<NetworkGameManager>().FindMatch(GameMode.Online4Player);
        game.PlayUntil(() => OnTheDoor() is not null, atMost: 40);
        game.Play(0.3);
        AssertWears(OnTheDoor()!, worn);

        // Gives null until the transition view holds a card with Mina's name, which lets it serve
        // as the waiting condition as well. The name tells her card from the others on that view.
        ProfileHolder? OnTheDoor() => game.Root.Find<MatchFoundTransitionView>()?.FindAll<ProfileHolder>()
            .FirstOrDefault(holder => holder.FindAll<TextPrefab>().Any(label => label.Text.Contains(worn.playerName!, StringComparison.Ordinal)));
    }

    [Fact]
    public void WhatWasJustBoughtIsOnTheTableOfABotMatch()
    {
        // The booked 5000 coins pay for both purchases below.
        Start(me => me.Book("test", reward: new() { coinCount = 5000 }));
        foreach (var kind in new[] { CosmeticItemKind.dices, CosmeticItemKind.boards })
        {
            OpenShop(kind);
            Choose(2);
        }
        Press(game.Find<ShopPanel>()!.closeButton!);

        // There is no restart after the shop, so the match has to take the new dice and board from
        // the running client.
        var me = StartBotMatch();
        Assert.Equal(2, me.dice.Find<DiceFace>()!.Skin.ID);
        Assert.Equal(2, game.Find<BoardManager>()!.boardConfig!.ID);
    }
}

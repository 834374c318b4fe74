/*
 * Times how fast three long lists scroll. Slowest hands each opener to Scrolling, which gives it a
 * world and a device of its own, then scrolls what it has opened. The openers fill their lists and
 * let the game play on before they return, so none of that is in the time.
 */
using System.Diagnostics;
using Brelta.Server;

namespace Brelta.Bench;

static class ListFrames
{
    /// <summary>A frame, drawn at 1080×1920, while the slowest of the friends list, a long chat and the fullest tab of the shop scrolls.</summary>
    [Figure("list-frame-ms", runs: 3)]
    static double Slowest() => new[] { HundredFriends, LongChat, Avatars }.Max(Scrolling);

    static Node HundredFriends(Device game)
    {
        game.World.Settings.HasMadeUpPlayers = true;
        var me = game.Prepare().UserId;
        // The friendships are made on the server before the player comes home and opens the list.
        game.World.Do(server => server.Get<MadeUpPlayers>().Ids[..Friendships.Limit].ForEach(friend => server.Get<Friendships>().Join(me, friend)));
        game.AtHome().Press(game.Find<HomePanel>()!.friendButton);
        game.Play(2);
        return game.Find<FriendPanel>()!;
    }

    static Node LongChat(Device game)
    {
        var me = game.Prepare().UserId;
        var friend = game.World.NewAccount();
        game.World.Do(server => server.Get<Friendships>().Join(me, friend));
        // FriendOf has to find the friend in the game's own data, so the two are joined before the
        // player comes home.
        game.AtHome().Wait(() => ChatFriendPopup.Show(game.Get<AllData>().Friends.FriendOf(friend)!));
        game.Play(1);
        for (var line = 0; line < 300; line++)
        {
            var content = new { Content = string.Concat(Enumerable.Repeat("یه دست دیگه بزنیم؟ ", 1 + line % 4)), SenderName = "سارا" };
            game.World.Do(server => server.Get<Channels>().Post(ChatChannel.Between(me, friend), line % 2 == 0 ? me : friend, content));
        }
        game.Play(2);
        return ClientCoordinator.Shown<ChatFriendPopup>()!;
    }

    static Node Avatars(Device game)
    {
        game.AtHome().Play(3);
        ClientCoordinator.Instance!.CloseAllPopups();
        var shop = game.Wait(() => ClientCoordinator.Instance.OpenPanel<ShopPanel>())!;
        shop.Initialize(isProfileItem: true, CosmeticItemKind.avatars);
        game.Play(1);
        return shop;
    }

    static double Scrolling(Func<Device, Node> open)
    {
        const int Frames = 240;
        // Canvas units a frame: no whole number, as a glide has none.
        const float Step = 39.7f;
        using var world = new World();
        var game = world.NewDevice();
        // A screen may hold several scrollers; the active one with the longest way is taken. With
        // none, list would be null.
        var list = open(game).FindAll<Scroller>().Where(scroller => scroller.ActiveInTree).MaxBy(scroller => scroller.Range)!;
        game.Watch(1);
        game.Play(0.5);

        var clock = Stopwatch.StartNew();
        for (var frame = 0; frame < Frames; frame++)
        {
            // The remainder starts again from the top when the end is passed: with a range of
            // 1000, frame 26 goes to 32.2, not 1032.2.
            list.JumpTo(frame * Step % list.Range);
            game.PlayFrame();
        }
        return clock.Elapsed.TotalMilliseconds / Frames;
    }
}

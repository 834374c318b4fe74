/*
 * Fills a player's inbox through the world's server and shows the result on the Device. Somebody
 * makes the other accounts, World.Do runs the server's side, and Play lets time pass so that the
 * game can receive it. Filled prepares an inbox with many kinds of entries, Show opens the popup
 * on a given tab, and Read sends one personal message and opens it. ServerMessage needs no server
 * and builds its nodes directly.
 */
using Brelta.Server;

namespace Brelta.Gallery;

/// <summary>Banners, the inbox's tabs, the news and personal messages.</summary>
static class InboxPages
{
    [Page(seconds: 0)]
    static void Banners(Device game)
    {
        // The argument brings the game home before the first account is made; the second call can
        // therefore take the game as it is.
        var sara = Somebody(game.AtHome(), Say.In("سارا", "Sarah"), 3);
        var ali = Somebody(game, "<b>Ali</b> 77", 9);
        game.World.Do(server =>
        {
            server.Get<Friendships>().Ask(server.Accounts[ali], server.Accounts[game.UserId]);
            server.Get<SeasonPrizes>().Award(game.UserId, SeasonBoard.Weekly, "1", 2, Goods.Gems(30));
            server.Get<Friendships>().Join(sara, game.UserId);
            server.Get<FriendGifts>().Give(sara, game.UserId, FriendGifts.ForNewFriends);
            server.Get<FriendGifts>().Give(sara, game.UserId, FriendGifts.ForCloseFriends);
        });
        // Enough time for the news to reach the game with its banners still up, since the page
        // itself adds none.
        game.Play(1.2);
    }

    [Page]
    static void InboxFriends(Device game) => Show(Filled(game), NotificationPopupType.Friend);

    [Page]
    static void InboxInvitations(Device game) => Show(Filled(game), NotificationPopupType.GameInvite);

    [Page]
    static void InboxNews(Device game) => Show(Filled(game), NotificationPopupType.News);

    [Page]
    static void InboxEmpty(Device game) => Show(game.AtHome(), NotificationPopupType.Friend);

    [Page]
    static void NewsItem(Device game)
    {
        var news = game.AtHome().Wait(game.Get<AllData>().GetNews);
        // Takes the second news from the end, where NewsItemWithAddress takes the last, so the
        // order and number of the news matter to both pages.
        game.Open<NewsPopup>().SetNews([news[^2]]);
    }

    [Page]
    static void NewsItemWithAddress(Device game)
    {
        var news = game.AtHome().Wait(game.Get<AllData>().GetNews);
        game.Open<NewsPopup>().SetNews([news[^1]]);
    }

    /// <summary>
    /// The welcome is read from the server's content, where it is kept by language under fa and en.
    /// </summary>
    [Page]
    static void PersonalWelcome(Device game) => Read(game.AtHome(), game.World.Server.Content.Read<Dictionary<string, PersonalMessage>>("welcome")[Say.In("fa", "en")]);

    [Page]
    static void PersonalWarning(Device game) => Read(game.AtHome(), Warning);

    [Page]
    static Node ServerMessage()
    {
        var unfolding = new ServerMassageButton { Place = Place.Center(120, 120, y: -200) };
        unfolding.message.SetText(Say.In("امشب از ساعت ۲ تا ۳ بازی آنلاین بسته‌ست.", "Online play rests tonight from 2 to 3."));
        // Calls the button's own action, so the message unfolds as it would after a tap.
        unfolding.button.Pressed!();
        return new Node { Children = [new Background(Background.Match), unfolding] };
    }

    /// <summary>
    /// Builds a new message at each read, in the language current at that moment.
    /// </summary>
    static PersonalMessage Warning => new(
        Say.In("حواست به حرف‌هات باشه", "Please mind your words"),
        Say.In("چند نفر پیام‌هات رو گزارش کردن. اگه تکرار بشه، چت یه مدت برات بسته می‌شه.", "Several players have reported your messages. If it goes on, chat will be closed to you for a while."),
        "warning");

    static void Read(Device game, PersonalMessage message)
    {
        game.World.Do(server => server.Get<PersonalMessages>().Send(game.UserId, message));
        // The message is sent before the inbox opens. First takes the top personal entry and
        // throws if none has arrived.
        game.Press(Show(game, NotificationPopupType.News).Items.OfType<PlayerPersonalNotificationItem>().First());
    }

    /// <summary>
    /// A second passes after opening and another after the press on the tab, so the popup has
    /// settled before it is used. It is returned for callers that go on to press an entry, as Read
    /// does.
    /// </summary>
    static NotificationPopup Show(Device game, NotificationPopupType tab)
    {
        var inbox = game.Open<NotificationPopup>();
        game.Play(1);
        game.Press(inbox.TabOf(tab));
        game.Play(1);
        return inbox;
    }

    static Device Filled(Device game)
    {
        var sara = Somebody(game.AtHome(), Say.In("سارا", "Sarah"), 3);
        var kian = Somebody(game, "Kian77", 9);
        var negar = Somebody(game, Say.In("نگار شیرازی", "Nora of the North"), 14);
        var me = game.UserId;
        var warning = Warning;
        game.Wait(game.Get<AllData>().GetNews);
        game.World.Do(server =>
        {
            server.Get<Friendships>().Ask(server.Accounts[sara], server.Accounts[me]);
            server.Get<Friendships>().Ask(server.Accounts[kian], server.Accounts[me]);
            server.Notices.Send(me, 111, "", senderId: negar);
            // The two notices of kind 104 differ in their sender and in the game mode, which only
            // the first one carries.
            server.Notices.Send(me, 104, "", new { message = "party", game_mode = "Online2Vs2" }, negar);
            server.Notices.Send(me, 104, "", new { message = "party" }, kian);
            server.Get<PersonalMessages>().Send(me, warning);
            server.Get<PersonalMessages>().Send(me, new(Say.In("تولدت مبارک!", "Happy birthday!")));
            server.Get<SeasonPrizes>().Award(me, SeasonBoard.Weekly, "1", 1, Goods.Gems(50));
            server.Notices.Send(me, 300, "", new { message = "…" });
        });
        // Ten seconds pass before a caller opens the inbox, which gives the notices time to
        // arrive.
        game.Play(10);
        return game;
    }

    /// <summary>
    /// Returns the new account's id, which serves as the key into the server's accounts and as the
    /// sender of notices.
    /// </summary>
    static string Somebody(Device game, string name, int look) => game.World.NewAccount(person => (person.Player.playerName, person.Player.current_avatar) = (name, look));
}

/*
 * Gives the tests their words for what a player does and sees. Row goes through OpenInbox, and
 * that through Tap, so merely asking for a row can open the inbox, switch its tab and let time
 * pass. Ask and Status work through the client's friend list, while Kept reads the notices on the
 * server.
 */
namespace Brelta.Client.Tests;

/// <summary>Players who read their banners and their inbox.</summary>
public abstract class InboxFixture : LobbyFixture
{
    protected static List<DynamicNotifCard> Banners(Device game) => [.. game.Root.FindAll<DynamicNotifCard>().Where(card => card.IsAlive())];

    protected static bool HasBadge(Device game) => game.Get<AllData>().HaveNotification;

    /// <summary>Waits for the one banner, and checks what it says.</summary>
    protected static DynamicNotifCard Banner(Device game, string key, Device? about = null)
    {
        var name = about?.Account.Player.playerName ?? "";
        game.PlayUntil(() => Banners(game).Count > 0, atMost: 3);
        // A second card that turns up during this extra time fails the check for a single one.
        game.Play(0.6);
        var card = Assert.Single(Banners(game));
        Assert.Equal(LocalizationManager.GetFormatted(key, RichText.Name(name)), card.notifTitle.GetText());
        return card;
    }

    protected static NotificationPopup OpenInbox(Device game, NotificationPopupType tab = NotificationPopupType.Friend)
    {
        // Outlasts any banner popup first, so a banner cannot be checked after this call.
        game.PlayUntil(() => game.Find<DynamicNotificationPopup>() is null, atMost: 15);
        // An inbox that is already open is reused, so callers may compare instances.
        if (game.Find<NotificationPopup>() is null)
            Tap(game, game.Find<HomePanel>()!.notificationButton);
        var inbox = game.Find<NotificationPopup>()!;
        Tap(game, inbox.TabOf(tab));
        return inbox;
    }

    protected static T Row<T>(Device game, NotificationPopupType tab = NotificationPopupType.Friend) => Assert.Single(OpenInbox(game, tab).Items.OfType<T>());

    protected static void Tap(Device game, Node node)
    {
        game.Press(node);
        game.Play(1);
    }

    protected static void Ask(Device asker, Device other)
    {
        var code = other.Account.Player.invite_code;
        Assert.True(asker.Wait(() => asker.Get<AllData>().Friends.RequestFriendShip(code)).Success);
    }

    protected static FriendStatus Status(Device game, Device other)
    {
        var otherId = other.UserId;
        return game.Wait(() => game.Get<AllData>().Friends.GetFriendStatusOfUser(otherId));
    }

    protected List<int> Kept(Device game) => World.Do(server => server.Notices.Of(game.UserId)).ConvertAll(notice => notice.Code);
}

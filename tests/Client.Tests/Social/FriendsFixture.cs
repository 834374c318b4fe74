/*
 * Lets a test drive two devices against one World and read what their screens show. Helpers that
 * act on a device call TakeThread first, because a test switches between devices, and then play
 * some game time so that animations and answers can arrive. TwoFriends is the usual start,
 * OpenChat needs the friend card that results from it, and the World goes away with the test.
 */
using Brelta.Server;

namespace Brelta.Client.Tests;

/// <summary>Two real games on one server.</summary>
public abstract class FriendsFixture : IDisposable
{
    protected World World { get; } = new();

    public void Dispose()
    {
        World.Dispose();
        GC.SuppressFinalize(this);
    }

    protected (Device Sara, Device Tom) TwoFriends()
    {
        var sara = World.NewDevice().Prepare();
        var tom = World.NewDevice("en").Prepare();
        // Joined on the server before either device goes home, so both find the friendship there
        // without playing through a request.
        World.Do(server => server.Get<Friendships>().Join(sara.UserId, tom.UserId));
        return (sara.AtHome(), tom.AtHome());
    }

    /// <summary>Opens the chat by the first card of the friends list.</summary>
    protected static ChatFriendPopup OpenChat(Device game)
    {
        // An open friends panel is used again; another is opened just when none is found. The list
        // must hold a card by then.
        Press(game, (game.Find<FriendPanel>() ?? game.Open<FriendPanel>()).Find<FriendCard>()!);
        return game.Find<ChatFriendPopup>()!;
    }

    protected static void Press(Device game, Node button)
    {
        game.TakeThread();
        game.Press(button);
        game.Play(1.2);
    }

    protected static void Write(Device game, string text)
    {
        game.TakeThread();
        game.Type(text);
        game.Press(Key.Enter);
        game.Play(0.5);
    }

    /// <summary>The line is back, and the player presses "Try again", unless the game was faster.</summary>
    protected static void ComeBack(Device game)
    {
        game.TakeThread();
        game.Line.Mend();
        game.Play(1);
        if (ConnectionService.IsConnectionErrorPopupVisible)
            Press(game, ButtonOf(game.Find<ErrorPopup_Connection>()!, "home.retry"));
        game.Play(4);
    }

    /// <summary>
    /// First throws when no button carries the localized text, so a missing button fails the test
    /// here.
    /// </summary>
    protected static Button ButtonOf(Node screen, string key) => screen.FindAll<Button>().First(button => button.Label.GetText() == LocalizationManager.Get(key));

    protected static string[] Contents(ChatPopup chat) => [.. chat.Bubbles.Select(bubble => bubble.Record!.Content ?? "")];

    protected static void AssertShows(Device game, Node? screen, string key)
    {
        game.TakeThread();
        Assert.Contains(LocalizationManager.Get(key), screen!.FindAll<TextPrefab>().Where(label => label.ActiveInTree).Select(label => label.GetText()));
    }

    protected static void AssertToast(Device game, string key)
    {
        game.TakeThread();
        // A toast may come late, so this plays up to 15 seconds until it shows, whereas
        // AssertShows looks at the present moment alone.
        game.PlayUntil(() => TextCautionNotif.instance!.FindAll<Label>().Any(label => label.ActiveInTree && label.Text == LocalizationManager.Get(key)), atMost: 15);
    }
}

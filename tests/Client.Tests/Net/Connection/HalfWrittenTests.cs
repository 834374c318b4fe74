/*
 * Breaks the line while a text is half typed and checks what becomes of the page it stands in.
 * Begin opens one of several pages and returns what the test needs to go on: the text, the button
 * and a check of success. Break then loses the line twice and lets the game settle. A page with
 * typed letters, or one that awaits a code, must survive this for the same player, while an
 * untouched page or one left by another player must be gone.
 */
using Brelta.Server;

namespace Brelta.Client.Tests.Net;

/// <summary>The line is lost at home while the player writes, and comes back by itself.</summary>
public sealed class HalfWrittenTests : ClansFixture
{
    const string Record = "GET /v2/account";

    /// <summary>Opens a page with a field, and gives what is to be written there, its button, and whether the server has it.</summary>
    (Popup Page, string Text, Node Button, Func<bool> IsSent) Begin(Device game, string what)
    {
        // The names come from the InlineData of the tests. "a message" has no case of its own and
        // lands in default, as would a misspelt name. IsSent is a function because it has to be
        // asked after the button was pressed.
        switch (what)
        {
            case "a name":
                Press(game, game.Find<HomePanel>()!.profileHolderButton);
                Press(game, game.Find<ThisPlayerProfilePopup>()!.changeNameButton);
                var name = game.Find<ChangeNamePopup>()!;
                return (name, "Nora", name.okButton!, () => game.Account.Player.playerName == "Nora");
            case "a clan":
                Press(game, Open<AllGroupsPopup>(game).createGroupButton);
                var clan = game.Find<CreateGroupPopop>()!;
                // Type names no field, so the one meant is pressed first.
                Press(game, clan.groupNameInputField);
                return (clan, "Owls", clan.createClanButton, () => game.Get<AllData>().GetCurrentGroup is { Name: "Owls" });
            case "a clan's description":
                ClanOf("Owls", open: true, game);
                Open<ChatGroupPopup>(game);
                Press(game, OpenOwnClan(game).editButton);
                var edit = game.Find<EditGroupPopup>()!;
                Press(game, edit.descriptionInputField);
                return (edit, "Hoot", edit.createClanButton, () => game.Get<AllData>().GetCurrentGroup is { Description: "Hoot" });
            case "a code":
                var phone = game.Open<LinkPhonePopup>();
                game.Type("9121234567");
                Press(game, phone.submitPhoneButton);
                // The code is whatever the server has just texted, and Single demands that exactly
                // one message went out. It is read now, before the break.
                return (phone, World.TextMessages.Single().Code, phone.submitCodeButton, () => game.Account.Player.phone_verified);
            case "a gift code":
                var gift = game.Open<InsertCodePopup_GiftCode>();
                return (gift, "SALAM", gift.okButton, () => game.Find<RewardPopup>() is not null);
            case "a friend's code":
                var other = World.NewAccount();
                game.Open<FriendPanel>();
                var people = game.Open<SearchPeoplePopup>();
                return (people, World.AccountOf(other).Player.invite_code, people.Find<Button>("Send")!,
                    () => World.Do(server => server.Get<Friendships>().HasAsked(game.UserId, other)));
            case "a report":
                var rude = World.NewAccount();
                game.Wait(() => ReportPopup.ShowForChat(rude, "you donkey"));
                var report = game.Find<ReportPopup>()!;
                return (report, "rude", report.form.ReportButton,
                    () => World.Do(server => server.Get<Reports>().About(rude)) is [{ Reason: "rude" }]);
            case "a search":
                // Two clans of other players exist, so a list with the Owls alone proves that the
                // search text reached the server whole.
                ClanOf("Owls", open: true, NewPlayer("Tom"));
                ClanOf("Bears", open: true, NewPlayer("Ben"));
                var clans = Open<AllGroupsPopup>(game);
                Press(game, clans.searchInputField);
                return (clans, "Owls", clans.searchButton, () => clans.content.Items is [{ Name: "Owls" }]);
            default:
                var friend = World.NewDevice().Prepare();
                // The friendship is made on the server, behind the client's back. The fetch that
                // follows lets the client know of it before the chat is opened.
                World.Do(server => server.Get<Friendships>().Join(game.UserId, friend.UserId));
                game.Wait(game.Get<AllData>().FetchFriends);
                var chat = OpenChat(game);
                return (chat, "hello", chat.Find<Button>("Send")!, () => Contents(chat) is ["hello"]);
        }
    }

    /// <summary>A second time the line breaks while home comes back, and the player's record is being asked for.</summary>
    static void Break(Device game, double seconds)
    {
        game.Line.Cut();
        game.Play(seconds);
        game.Line.Mend();
        // Counted after the line is mended and before the game plays on, so that only a request
        // made by the returning client ends the wait. The second cut then comes while that request
        // is under way.
        var asked = game.Line.Sent(Record).Count;
        game.PlayUntil(() => game.Line.Sent(Record).Count > asked, atMost: 9);
        game.Line.Cut();
        game.Play(2);
        game.Line.Mend();
        game.Play(15);
    }

    [Theory]
    [InlineData("a name", 1)]
    [InlineData("a name", 8)]
    [InlineData("a clan", 1)]
    [InlineData("a clan", 8)]
    [InlineData("a clan's description", 1)]
    [InlineData("a code", 1)]
    [InlineData("a code", 8)]
    [InlineData("a gift code", 1)]
    [InlineData("a friend's code", 1)]
    [InlineData("a report", 1)]
    [InlineData("a search", 1)]
    [InlineData("a search", 8)]
    [InlineData("a message", 1)]
    [InlineData("a message", 8)]
    public void TheNextLetterGoesWhereTheLastOneWentAndTheButtonSendsThemAll(string what, double seconds)
    {
        // The text is split around the break: "Nora" is typed as "No" and "ra". Had the page lost
        // its letters or its focus, "ra" or nothing would be sent and IsSent would stay false.
        var game = NewPlayer("Sara").AtHome();
        var (_, text, button, isSent) = Begin(game, what);
        game.Type(text[..2]);
        Break(game, seconds);
        game.Type(text[2..]);
        Press(game, button);
        game.Play(2);
        Assert.True(isSent());
        Assert.Empty(game.Errors);
    }

    [Fact]
    public void ACodeThatIsStillAwaitedCanBeTypedAfterTheBreak()
    {
        // No letter of the code stands in the field when the line breaks. The page must stay all
        // the same, since the texted code could not be entered elsewhere.
        var game = NewPlayer("Sara").AtHome();
        var (_, code, button, isSent) = Begin(game, "a code");
        Break(game, 1);
        game.Type(code);
        Press(game, button);
        game.Play(2);
        Assert.True(isSent());
    }

    [Theory]
    [InlineData("a name")]
    [InlineData("a clan")]
    [InlineData("a clan's description")]
    [InlineData("a friend's code")]
    [InlineData("a search")]
    public void APageInWhichNothingNewStandsMakesWayForHome(string what)
    {
        var game = NewPlayer("Sara").AtHome();
        var (page, _, _, _) = Begin(game, what);
        Break(game, 1);
        Assert.True(page.IsDestroyed);
    }

    [Theory]
    [InlineData("a name")]
    [InlineData("a gift code")]
    [InlineData("a message")]
    public void AnotherPlayerFindsNothingOfIt(string what)
    {
        // The account must exist under this custom id before the switch, which is asked for the
        // same string.
        World.NewAccount(other => other.Credentials.CustomId = "tom@example.org");
        var game = NewPlayer("Sara").AtHome();
        var (page, text, _, _) = Begin(game, what);
        game.Type(text[..2]);
        Assert.True(game.Wait(() => game.Get<NakamaConnection>().SwitchAccount("tom@example.org")).Success);
        // The switch takes hold with the next login, which this short break brings about. The page
        // holds two letters and would have stayed for the same player.
        game.Line.Cut();
        game.Line.Mend();
        game.Play(15);
        Assert.True(page.IsDestroyed);
    }
}

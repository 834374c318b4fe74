/*
 * Gives the profile and leaderboard tests their shared steps. The helpers press or wait and then
 * play some more time, so that a test can check the screen right after they return. Arrived comes
 * after whatever opens a screen, and Answer presses the text of a prompt that is already there.
 */
using Brelta.Server;

namespace Brelta.Client.Tests;

/// <summary>Players who look at profiles and boards, by pressing what they see.</summary>
public abstract class ProfileFixture : LobbyFixture
{
    protected static void Tap(Device game, Node node)
    {
        game.TakeThread();
        game.Press(node);
        game.Play(0.5);
    }

    /// <summary>
    /// Being in the tree isn't enough: loading has to be over too, and half a second more lets the
    /// screen settle before it is looked up again.
    /// </summary>
    protected static T Arrived<T>(Device game) where T : Node
    {
        game.PlayUntil(() => game.Find<T>() is not null && !ShowsLoading, atMost: 15);
        game.Play(0.5);
        return game.Find<T>()!;
    }

    protected static void Answer(Device game, string textKey)
    {
        Press(game, textKey);
        game.Play(0.5);
    }

    protected static ThisPlayerProfilePopup OwnProfile(Device game)
    {
        Tap(game, game.Find<HomePanel>()!.profileHolderButton);
        return Arrived<ThisPlayerProfilePopup>(game);
    }

    /// <summary>
    /// The wait is the whole check. The text is normalised as it is for display, since the raw
    /// translation could differ from what the label holds.
    /// </summary>
    protected static void AssertToast(Device game, string key)
    {
        game.TakeThread();
        var text = LocalizationManager.NormalizeForDisplay(LocalizationManager.Get(key));
        game.PlayUntil(() => TextCautionNotif.instance!.Find<Label>()!.Text == text, atMost: 5);
    }

    /// <summary>
    /// Hidden labels don't count, and the text has to match in full.
    /// </summary>
    protected static bool Reads(Node screen, string text) => screen.FindAll<TextPrefab>().Any(label => label.ActiveInTree && label.GetText() == text);

    /// <summary>
    /// The name takes the first four characters of the leader's id, so a shorter id would throw.
    /// </summary>
    protected void FoundClan(string leaderId, params string[] memberIds) => World.Do(server =>
    {
        var clan = server.Get<Clans>().Found(server.Accounts[leaderId], new Clan { name = $"Owls {leaderId[..4]}" });
        foreach (var id in memberIds)
            server.Get<Clans>().Seat(clan, server.Accounts[id]);
    });
}

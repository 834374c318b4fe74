/*
 * Answers friend requests to made-up players a few seconds after they arrive, and gives each asker
 * one welcome gift. New requests come in through Asked; those still open in the table at a start
 * are taken up again by Resume.
 */
namespace Brelta.Server;

/// <summary>Made-up players accept every request, and the first of them brings a gift: a player who is alone here still sees it all.</summary>
sealed class MadeUpFriends : Feature
{
    const double SecondsToAccept = 4;

    [StoredAs("welcome_gift")]
    sealed class Welcome
    {
        public bool isGiven;
    }

    Friendships Friendships => Get<Friendships>();

    [On]
    void Resume(ServerStarted started)
    {
        foreach (var madeUp in Get<MadeUpPlayers>().Ids)
            Friendships.AskersOf(madeUp).ForEach(asker => AcceptSoon(madeUp, asker));
    }

    [On]
    void Asked(FriendRequested request)
    {
        if (Get<MadeUpPlayers>().Contains(request.OtherId))
            AcceptSoon(request.OtherId, request.ById);
    }

    void AcceptSoon(string madeUp, string asker) => After(SecondsToAccept, () =>
    {
        // Things may have changed during the wait. If the request was withdrawn, Ask would send a
        // new one from the made-up player instead of accepting, and without room it would throw.
        if (Accounts[madeUp].IsBanned || !Friendships.HasAsked(asker, madeUp) || !Friendships.HasRoom(asker) || !Friendships.HasRoom(madeUp))
            return;
        Accounts[madeUp].Player.lastOnlineTime = UnixNow;
        // The made-up player's link is Received here, so Ask takes the accepting path.
        Friendships.Ask(Accounts[madeUp], Accounts[asker]);
        if (Accounts[asker].Own<Welcome>() is { isGiven: false } welcome)
        {
            welcome.isGiven = true;
            Get<FriendGifts>().Give(madeUp, asker, FriendGifts.ForNewFriends);
        }
    });
}

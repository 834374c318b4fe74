using Brelta.Client;

namespace Brelta.Testbed;

// Random presses alone would seldom bring two games to one table, and would leave every match within a few turns.
sealed partial class RandomPlayer
{
    const double MaxMeetingSeconds = 60, MaxFortuneSeconds = 240;

    GameManager? match;
    OnlinePlayer? earnest;
    double meetingEndsAt, ruinAt;
    bool waitsForInvitation;

    bool IsMeeting => Now < meetingEndsAt;

    /// <summary>Goes home, and from there looks for an online match or waits to be invited.</summary>
    public void Meet()
    {
        if (PressesLeft <= 0 || trouble >= Trouble.Idle || earnest is not null)
            return;
        SetOutForHome(VisibleTargets.Of(Game).Targets);
        meetingEndsAt = Now + MaxMeetingSeconds;
        waitsForInvitation = Random.Next(3) == 0;
    }

    /// <summary>Presses only what may lead to the table. True when it did, or waits.</summary>
    bool TrySeekTable(List<Target> targets)
    {
        if (!IsMeeting || GameManager.Instance is not null)
            return false;
        var ways = targets.FindAll(target => target.Screen switch
        {
            HomePanel home => target.Node == home.onlineGameButton && !waitsForInvitation,
            FriendGameRequestPopup => true,
            LeaguePopup or MatchmakingPopup or DynamicNotificationPopup =>
                target.Node != ((Screen)target.Screen).closeButton && target.Node.FindAbove<TopBarDataElements>() is null,
            _ => IsWayOut(target) || !targets.Exists(IsWayOut),
        });
        if (ways.Count > 0 && Random.Next(2) == 0)
            Wander(ways);
        return true;
    }

    /// <summary>In some matches it plays in earnest to the end, and presses at random only now and then. True when it did.</summary>
    bool TryPlayMatch(List<Target> targets)
    {
        if (GameManager.Instance != match)
        {
            match = GameManager.Instance;
            earnest = match is not null && Random.Next(4) < (IsMeeting ? 3 : 1) ? new OnlinePlayer(Game) : null;
            meetingEndsAt = 0;
            ruinAt = Now + Random.NextDouble() * MaxFortuneSeconds;
        }

        if (earnest is null || match is not { gameStarted: true } || targets.Exists(target => target.Screen is GameOverPanel or SceneDialog))
            return false;
        if (Now >= ruinAt)
            Ruin(match);
        if (targets.Find(target => target.Screen is ConfirmationPopup question && target.Node == question.closeButton) is { } stay)
            Press(stay.Kind, stay.Point);
        else if (Random.Next(targets.Exists(target => target.Screen is null) ? 16 : 4) == 0)
            return false;
        else
            earnest.Act();
        return true;
    }

    /// <summary>Takes the money off the table, so that the end comes within a few rounds.</summary>
    void Ruin(GameManager table)
    {
        ruinAt = Now + Random.NextDouble() * MaxFortuneSeconds / 10;
        if (!table.isOnline)
        {
            foreach (var seat in table.playerList)
                seat.SpendMoney(Math.Max(0, seat.config.money), playFx: false);
        }
        else if (run.World.ServerOrNull is not null && Game.Get<ServerHandler>().GetMyId is var userId)
        {
            foreach (var seat in run.World.Do(server => server.Get<Matches>().Binding(server.Accounts[userId]))?.Seats ?? [])
                seat.Wallet.Money = 0;
        }
    }
}

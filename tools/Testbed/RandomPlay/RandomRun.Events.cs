/*
 * Plays the chance events of a run on the world. LetThingsHappen is called in each frame before
 * the players step, and runs at most one event once World.Seconds has reached nextEventAt. An
 * outage and a jump in time then set that moment anew. The draws come from World.Random, so their
 * number and order decide what a seed plays.
 */
namespace Brelta.Testbed;

// What happens to all: the server goes and comes, days pass, friends meet, the operator has something to say.
public sealed partial class RandomRun
{
    const double MaxCalmSeconds = 200, MaxOutageSeconds = 30;

    double nextEventAt;

    double NextEvent() => World.Seconds + World.Random.NextDouble() * MaxCalmSeconds;

    void LetThingsHappen()
    {
        var isServerDown = World.ServerOrNull is null;
        // Done in each frame of an outage, not just the first, so it has to stand before the check
        // of the time.
        if (isServerDown)
            Array.ForEach(players, player => player.BeInterrupted());
        if (World.Seconds < nextEventAt)
            return;
        // Set before the event runs, so that StopServer and LetDaysPass can replace it.
        nextEventAt = NextEvent();
        // A stopped server can only come back, so the other events find one running. Of those, a
        // stop has 1 chance in 7, the rest 2 in 7 each.
        Action happen = isServerDown ? StartServer : World.Random.Next(7) switch
        {
            0 => StopServer,
            1 or 2 => LetDaysPass,
            3 or 4 => Meet,
            _ => Announce,
        };
        happen();
    }

    void StopServer()
    {
        Tell("the server stops");
        World.StopServer();
        Array.ForEach(players, player => player.BeInterrupted());
        // Squared, so that short outages prevail: a draw of 0.5 gives 7.5 s, not 15.
        nextEventAt = World.Seconds + Math.Pow(World.Random.NextDouble(), 2) * MaxOutageSeconds;
    }

    void StartServer()
    {
        Tell("the server is back");
        World.StartServer();
    }

    void LetDaysPass()
    {
        var time = TimeSpan.FromDays(Math.Pow(World.Random.NextDouble(), 2) * 8);
        Tell($"{time.TotalDays:0.00} days pass");
        World.Jump(time);
        nextEventAt = NextEvent();
        Array.ForEach(players, player => player.BeInterrupted());
    }

    void Meet()
    {
        Tell("they want to play together");
        Array.ForEach(players, player => player.Meet());
    }

    void Announce()
    {
        var userId = World.Random.GetItems([.. Cast.Records(World)], 1)[0].UserId;
        // Story grows by a line with each announcement, so the news ids and week names made from
        // this differ.
        var number = Story.Count;
        Tell("the operator steps in");
        World.Do(server =>
        {
            switch (World.Random.Next(6))
            {
                case 0:
                    server.Get<News>().Publish(new NewsItem(1000 + number, "خبر تازه", "Fresh news") { showTheBanner = true });
                    break;
                case 1:
                    server.Get<PersonalMessages>().Send(userId, new PersonalMessage("A word", "For you alone", redirect_url: "https://example.com"));
                    break;
                case 2:
                    server.Get<SeasonPrizes>().Award(userId, SeasonBoard.Weekly, $"week-{number}", place: 1, Goods.Gems(20));
                    break;
                case 3:
                    server.Accounts[userId].Player.banned = true;
                    server.Accounts[userId].Player.bannedUntil = World.Now.AddMinutes(3).ToUnixTimeSeconds();
                    break;
                default:
                    Cast.AdvanceInEvents(server, server.Accounts[userId], World.Random);
                    break;
            }
        });
    }
}

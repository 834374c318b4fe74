namespace Brelta.Testbed;

// What happens to all: the server goes and comes, days pass, the operator has something to say.
public sealed partial class RandomRun
{
    const double LongestCalm = 200, LongestOutage = 30;

    double nextEventAt;

    double NextEvent() => World.Seconds + World.Random.NextDouble() * LongestCalm;

    void LetThingsHappen()
    {
        var isServerDown = World.ServerOrNone is null;
        if (isServerDown)
            Array.ForEach(players, player => player.BeInterrupted());
        if (World.Seconds < nextEventAt)
            return;
        nextEventAt = NextEvent();
        Action happen = isServerDown ? StartServer : World.Random.Next(5) switch
        {
            0 => StopServer,
            1 or 2 => LetDaysPass,
            _ => Announce,
        };
        happen();
    }

    void StopServer()
    {
        Tell("the server stops");
        World.StopServer();
        Array.ForEach(players, player => player.BeInterrupted());
        nextEventAt = World.Seconds + Math.Pow(World.Random.NextDouble(), 2) * LongestOutage;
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

    void Announce()
    {
        var (userId, number) = (World.Random.GetItems([.. Cast.Records(World)], 1)[0].UserId, Story.Count);
        Tell("the operator has news");
        World.Do(server =>
        {
            switch (World.Random.Next(3))
            {
                case 0:
                    server.Get<News>().Publish(new NewsItem(1000 + number, "خبر تازه", "Fresh news") { showTheBanner = true });
                    break;
                case 1:
                    server.Get<PersonalMessages>().Send(userId, new PersonalMessage("A word", "For you alone", redirect_url: "https://example.com"));
                    break;
                default:
                    server.Get<SeasonPrizes>().Award(userId, SeasonBoard.Weekly, $"week-{number}", place: 1, Goods.Gems(20));
                    break;
            }
        });
    }
}

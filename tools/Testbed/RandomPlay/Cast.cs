/*
 * Sets up the people, accounts and ties that a random run starts from. Gather creates the devices,
 * gives each game a spare account, then prepares the people who have played before and passes
 * their ids on for friendships, a clan and event progress. Nearly everything is drawn from the one
 * generator of the world, so the order of the draws is part of what a seed means: one draw more or
 * less shifts all that follow.
 */
using Brelta.Client;
using Brelta.Rules;

namespace Brelta.Testbed;

/// <summary>The three people of a random run. The seed decides their language, their means, and what they are to each other.</summary>
static class Cast
{
    public const string ClanName = "Dice Club";

    const int People = 3;

    /// <summary>Their games are switched on, but not started.</summary>
    public static Device[] Gather(World world)
    {
        var random = world.Random;
        // Seeds 0, 3 and 6 give "en", seeds 1, 2 and 4 "fa". Each device then has one chance in
        // ten of the other language, while the spare accounts keep the region.
        var region = world.Seed % 3 == 0 ? "en" : "fa";
        var games = Enumerable.Range(0, People).Select(_ => world.NewDevice(random.Next(10) > 0 ? region : region == "fa" ? "en" : "fa")).ToArray();
        foreach (var game in games)
            world.NewAccount(spare => PrepareSpare(spare, game.Name, random), region);
        // Now and then the last one plays for the very first time.
        var known = random.Next(3) == 0 ? games[..^1] : games;
        foreach (var game in known)
        {
            game.AfterFirstMatch().Prepare(me => GiveMeans(me.Player, random));
            Preferences.Current.Set(new StaticData().UserFirstEncounterKey, 1);
        }

        var ids = Array.ConvertAll(known, game => game.UserId);
        world.Do(server => Acquaint(server, ids, random));
        // The filter is lazy, so each person's draw comes only after the one before has been
        // advanced.
        foreach (var id in ids.Where(_ => random.Next(3) > 0))
            world.Do(server => AdvanceInEvents(server, server.Accounts[id], random));
        return games;
    }

    /// <summary>As the program does where it runs the server itself.</summary>
    public static Device Equip(Device game)
    {
        game.Own<GoogleAccountHandler>().Way = new UncheckedSignIn();
        return game;
    }

    /// <summary>Everybody has a second account to move to.</summary>
    public static string SparePhoneOf(string name) => $"093500000{name[^2..]}";

    public static string SpareAddressOf(string name) => $"spare-{name}@example.com";

    /// <summary>
    /// Both credentials are worked out from the game's name, so whoever knows the name can find the
    /// spare again without a lookup. The phone number is stored in its email form.
    /// </summary>
    static void PrepareSpare(Account spare, string name, Random random)
    {
        GiveMeans(spare.Player, random);
        spare.Credentials.Email = NakamaConnection.ToPhoneEmail(SparePhoneOf(name));
        spare.Credentials.CustomId = SpareAddressOf(name);
    }

    /// <summary>What many matches would have brought in the week's events.</summary>
    public static void AdvanceInEvents(GameServer server, Account account, Random random)
    {
        var puzzle = server.Get<Puzzle>();
        var tourism = server.Get<Tourism>();
        if (Join(puzzle) is not null)
            puzzle.Grant(account, random.Next(26));
        // Where Join gives null the right side is not evaluated, so no number is drawn either.
        Join(server.Get<Challenges>())?.dice += random.Next(40);
        Join(server.Get<Building>())?.tessik += random.Next(100_000);
        var city = random.GetItems([.. BoardData.For(GameDifficulty.Simple).Tiles.Where(tile => tile.Type == TileType.Street)], 1)[0];
        for (var ticket = random.Next(12); ticket > 0 && Join(tourism) is { } journey; ticket--)
            tourism.Grant(journey, city, "earlier");

        // Enters the account only if the round runs, is offered to it and has no progress yet.
        // Calling it again, as the ticket loop does, therefore keeps what was gained.
        TProgress? Join<TPlan, TProgress>(Server.SideGame<TPlan, TProgress> game) where TPlan : EventPlan where TProgress : SideGameProgress, new()
        {
            if (game.Round.IsRunning && game.IsOfferedTo(account) && game.ProgressOf(account) is null)
                account.Renew<TProgress>().round = game.Round.Id;
            return game.Playing(account);
        }
    }

    /// <summary>Nobody while the server is down.</summary>
    public static IEnumerable<PlayerRecord> Records(World world) => world.ServerOrNull is null ? [new PlayerRecord()]
        : world.Do(server => server.Accounts.Select($"SELECT id FROM accounts ORDER BY rowid DESC LIMIT {People + 1}").ConvertAll(account => account.Player));

    static void GiveMeans(PlayerRecord player, Random random)
    {
        var isPoor = random.Next(6) == 0;
        player.level = random.Next(8) == 0 ? random.Next(1, 5) : random.Next(5, 25);
        player.gamesPlayed = random.Next(20);
        player.numberOfPlayersInvited = random.Next(12);
        // Leaves 1 to 59 points to the next level, but never goes below zero: a threshold of 40
        // and a draw of 50 give 0.
        player.xp = Math.Max(0, player.levelUpThreshold - random.Next(1, 60));
        (player.coin, player.gem) = isPoor ? (random.Next(300), random.Next(10)) : (random.Next(60_000), random.Next(3000));
        player.ticketInventory = new Tickets { reroll = random.Next(3), redraw = random.Next(3) };
        player.prisonEscapeCardCount = random.Next(3);
    }

    static void Acquaint(GameServer server, string[] ids, Random random)
    {
        var friendships = server.Get<Friendships>();
        var clans = server.Get<Clans>();
        // Takes each pair once, the earlier id first: three people make three pairs, two make one.
        foreach (var (one, other) in ids.SelectMany((one, index) => ids.Skip(index + 1).Select(other => (one, other))))
        {
            if (random.Next(5) > 0)
                friendships.Join(one, other);
            else
                friendships.Ask(server.Accounts[one], server.Accounts[other]);
        }

        if (random.Next(4) == 0)
            return;
        var clan = clans.Found(server.Accounts[ids[0]], new Clan { name = ClanName, open = random.Next(2) == 0 });
        // The founder is skipped. The upper bound of Next is exclusive, so the + 1 lets Applicant
        // be drawn too.
        foreach (var id in ids.Skip(1).Where(_ => random.Next(5) > 0))
            clans.Seat(clan, server.Accounts[id], (ClanRole)random.Next((int)ClanRole.CoLeader, (int)ClanRole.Applicant + 1));
    }
}

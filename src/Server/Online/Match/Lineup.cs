namespace Brelta.Server;

/// <summary>Who sits where in a new match, and in which colour. Bots take the seats that are left.</summary>
sealed class Lineup
{
    public const int Size = 4;

    readonly PlayerRecord[] players;
    readonly PlayerColorType[] colors = [PlayerColorType.Blue, PlayerColorType.Green, PlayerColorType.Yellow, PlayerColorType.Red];
    readonly bool isInTeams;

    /// <param name="groups">Those who came together. In a match of teams the first two of a group are partners.</param>
    public Lineup(GameServer server, GameMode mode, IEnumerable<IReadOnlyList<string>> groups)
    {
        var random = server.Random;
        isInTeams = GameModeDifficultyRules.IsTwoVsTwo(mode);
        List<PlayerRecord[]> seated = [.. groups.Select(group => group.Select(id => server.Accounts[id].Player).ToArray())];
        seated.AddRange(Bots(server, [.. seated.SelectMany(group => group)]).Select(bot => new[] { bot }));

        var drawn = seated.ToArray();
        random.Shuffle(drawn);
        players = [.. drawn.OrderByDescending(group => group.Length).SelectMany(group => group)];
        if (isInTeams)
        {
            (players[1], players[2]) = (players[2], players[1]);
            var first = random.Next(Size);
            players = [.. players[first..], .. players[..first]];
        }
        else
        {
            random.Shuffle(players);
        }

        random.Shuffle(colors);
    }

    /// <summary>In the order of turns. In a match of teams, partners sit face to face.</summary>
    public IReadOnlyList<PlayerRecord> Players => players;

    /// <summary>In the form in which the devices hear of them.</summary>
    public IReadOnlyList<object> Entries =>
    [
        .. players.Select((player, index) => new
        {
            user_id = player.UserId,
            player.username,
            display_name = player.playerName,
            avatar_url = "",
            metadata = player,
            color = isInTeams ? index % 2 + 1 : (int)colors[index],
            side = isInTeams ? index % 2 + 1 : 0,
            player.bot,
        }),
    ];

    /// <summary>Takes the people's records as they are now.</summary>
    public void Refresh(Accounts accounts)
    {
        foreach (var (index, player) in players.Index().Where(entry => !entry.Item.bot))
            players[index] = accounts[player.UserId].Player;
    }

    /// <summary>
    /// Makes bots of a level near the people's, each looking unlike everybody else at the table. Whoever meets a name again knows
    /// the face, unless somebody else wears it.
    /// </summary>
    static IEnumerable<PlayerRecord> Bots(GameServer server, PlayerRecord[] people)
    {
        var random = server.Random;
        var settings = MatchmakingSettings.Of(server);
        var names = Unlike(server.Get<GameConfiguration>().BotNames(foreign: people.Any(person => person.region == "en")), person => person.playerName);
        var pawns = Unlike(settings.botPawns, person => person.current_pawn);
        var faces = people.Select(person => person.current_avatar).ToList();
        var level = (int)Math.Round(people.Average(person => person.level));
        for (var index = 0; index < Size - people.Length; index++)
        {
            var face = settings.botAvatars.Except(faces).MinBy(face => Luck.Of($"{names[index]} {face}"));
            faces.Add(face);
            yield return new PlayerRecord
            {
                // The devices know a bot by this word in its id.
                UserId = $"bot_{server.NewId()}",
                username = names[index],
                playerName = names[index],
                bot = true,
                level = Math.Max(1, level + random.Next(-2, 3)),
                current_avatar = face,
                current_pawn = pawns[index],
            };
        }

        T[] Unlike<T>(IEnumerable<T> choice, Func<PlayerRecord, T> taken)
        {
            var free = choice.Except(people.Select(taken)).ToArray();
            random.Shuffle(free);
            return free;
        }
    }
}

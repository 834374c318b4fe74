using System.Globalization;

namespace Brelta.Client;

// Opponents for a match that looks like an online one: bots whose records look like those of people.
public sealed partial class NetworkGameManager
{
    /// <summary>The parrot stands here twice and comes twice as often.</summary>
    static readonly int[] botAvatars = [1, 18, 19, 20, 21, 27, 6, 18, 8, 9, 11, 12, 28];

    public static async Task<List<PlayerInfo>> CreateRandomPlayerInfo(int count)
    {
        List<string> names = [];
        for (var redraws = 3; names.Count < count;)
        {
            // Two of one name can't be told apart at the table. A short list of names may leave no choice.
            var name = await ServiceLocator.Get<AllData>().GetRandomPlayerName();
            if (!names.Contains(name) || redraws-- <= 0)
                names.Add(name);
        }

        var random = Host.Current.Random;
        return [.. Enumerable.Range(0, count).Select(number =>
        {
            var gamesWon = random.Next(10);
            return new PlayerInfo
            {
                UserId = string.Create(CultureInfo.InvariantCulture, $"bot_{number}{random.Next(1, 1_000_000)}"),
                playerName = names[number],
                invite_code = random.Next(310_000, 399_999).ToString(CultureInfo.InvariantCulture),
                bot = true,
                gem = random.Next(100),
                cup = random.Next(5),
                level = random.Next(1, 10),
                coin = random.Next(1000),
                xp = random.Next(10),
                gamesPlayed = Math.Max(gamesWon, random.Next(50)),
                gamesWon = gamesWon,
                current_avatar = botAvatars[random.Next(botAvatars.Length)],
                current_pawn = random.Next(1, 5),
                current_dice = random.Next(1, 5),
                current_logo = random.Next(1, 3),
                current_frame = random.Next(1, 3),
                current_banner = random.Next(1, 3),
                current_board = random.Next(1, 6),
                collections_owned_total = random.Next(1, 5),
                badges = new()
                {
                    ["match_win_total"] = gamesWon,
                    ["cosmetic_owned_total"] = random.Next(3, 6),
                    ["max_daily_reward_day"] = random.Next(1, 11),
                },
                entranceTimestamp = MatchStateHandler.GenerateRandomEntranceTimestamp1404(),
            };
        })];
    }
}

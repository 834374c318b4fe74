namespace Brelta.Server;

/// <summary>Pays out a place, of a match that the server ran or of one that a device reports.</summary>
public sealed class MatchRewards : Feature
{
    /// <summary>Gives the player's row of the standings, with what the listeners of <see cref="MatchRewarded"/> have added.</summary>
    /// <param name="hadBooster">It ran when the match began.</param>
    public JsonObject Book(Account account, string matchId, GameMode mode, int rank, int moneyLeft, bool hadBooster = false)
    {
        var player = account.Player;
        var (coins, cups, xp) = PrizeOf(player.level, mode, rank, hadBooster || account.HasBooster);
        account.Book("match_reward", reward: Goods.Coins(coins));
        player.cup += cups;
        player.gamesPlayed++;
        player.gamesWon += rank == 1 ? 1 : 0;
        var levelUps = account.AddExperience(xp);
        var row = Row(player, rank, (coins, cups, xp), levelUps);
        Server.Announce(new MatchRewarded(account, matchId, mode, rank, cups, row) { MoneyLeft = moneyLeft });
        return row;
    }

    /// <summary>Whoever leaves before the place is settled gets nothing for the match, and has played it all the same.</summary>
    [On]
    void Count(SeatLeft left)
    {
        if (left.Match.HasStarted && left.Seat.Result is null)
            Accounts[left.Seat.UserId].Player.gamesPlayed++;
    }

    /// <summary>A row of the standings for which nothing is booked: a bot's shows what the place would bring, that of who has left shows nothing.</summary>
    public static JsonObject UnpaidRow(PlayerRecord player, GameMode mode, int rank) =>
        Row(player, rank, player.bot ? PrizeOf(player.level, mode, rank, isBoosted: false) : default, []);

    static (int Coins, int Cups, int Xp) PrizeOf(int level, GameMode mode, int rank, bool isBoosted)
    {
        var place = PlaceRewards.Of(rank, GameModeDifficultyRules.IsTwoVsTwo(mode)) ?? throw new Refusal(Refusal.InvalidRequest);
        var factor = isBoosted ? PlaceRewards.BoosterRewardMultiplier : 1;
        return (place.addingCoin * factor, place.addingCup * factor, PlaceRewards.GetAddingXP(level, place));
    }

    static JsonObject Row(PlayerRecord player, int rank, (int Coins, int Cups, int Xp) prize, List<int> levelUps) => ServerJson.Tree(new
    {
        success = true,
        user_id = player.UserId,
        rank,
        player.level,
        rewards = new { coins = prize.Coins, cups = prize.Cups, xp = prize.Xp, levelUps, building_remaining_drava = -1 },
        already_granted = false,
    });
}

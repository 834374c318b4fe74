/*
 * Plays matches through the op codes a client would send and checks what the server allows when a
 * request comes early, late, twice or forged. A test first calls Begin, or Find and then Join
 * where something must change before the players take their seats. It then sets owners, houses and
 * money directly on the match, uses LandOn and AwaitTurn to reach the wanted moment, and reads the
 * answers with Last and Heard. Order matters in that setup: faces are queued in Luck.Faces before
 * the toss that uses them, and wallets are set close to the payment under test. In Online2Vs2, Ali
 * shares a wallet with People[2], and Bita sides with People[3].
 */
namespace Brelta.Server.Tests;

public sealed class MatchRuleTests : BareTable
{
    [Fact]
    public void NoLoanComesBetweenTheServersDieForAUtilityAndItsRent()
    {
        Begin(GameMode.Online2Vs2);
        var utility = Match.Board.Tiles.First(tile => tile.tileType == TileType.PublicService);
        utility.GiveTo(Seat(Bita));
        LandOn(Ali, utility.id);
        World.PlayUntil(() => Match.Phase == MatchPhase.Rent);
        // The loan is asked for while the rent is due. Both must still come about: Ali hears of
        // one rent, and the tile ends up in loan.
        Send(Bita, OpCodes.PutTileInLoan, new { id = utility.id });
        AwaitTurn(Bita);
        Assert.Single(Heard(Ali, OpCodes.RentTile));
        Assert.True(utility.isInLoan);

        // The balance is read only now, after the rent has come in, so that the difference below
        // is the repayment alone.
        var money = Seat(Bita).Wallet.Money;
        Send(Bita, OpCodes.PayLoan, new { id = utility.id });
        Assert.Equal(money - utility.loanRepayAmount, Seat(Bita).Wallet.Money);
        Assert.False(utility.isInLoan);
    }

    /// <summary>
    /// The toss names a rent, and later houses can't raise it. Without a second step Bita builds
    /// two houses after the toss, and Ali still pays the rent for none. In the other rows the rent
    /// falls first, and the lower figure becomes the limit once Ali has been told of it.
    /// </summary>
    [Theory]
    [InlineData(0, "")]
    [InlineData(1, "sells and builds again")]
    [InlineData(1, "is away")]
    public void TheRentThatWasNamedIsTheMostThatIsTaken(int houses, string then)
    {
        Begin();
        Match.Board.GroupOf(Tile(1)).ForEach(tile => tile.GiveTo(Seat(Bita)));
        Tile(1).houseCount = houses;
        Tile(2).houseCount = houses;
        Luck.Faces.Enqueue(1);
        Send(Ali, OpCodes.TossDice);
        var named = Last(Ali, OpCodes.TossDice, "rentAmount");
        Assert.Equal($"{Match.Board.RentOf(Tile(1))}", named);
        if (then != "")
        {
            // Only tile 1 loses its house, which is enough to lower its own rent. From here on the
            // lower figure is the one expected.
            Tile(1).houseCount = 0;
            named = $"{Match.Board.RentOf(Tile(1))}";
        }

        if (then == "is away")
        {
            // The snapshot sent on a return tells Ali the lower rent, so that figure binds even
            // though two houses stand on the tile again before the move.
            Send(Ali, OpCodes.ReconnectAnswer);
            Assert.Equal(named, $"{Heard(Ali, OpCodes.MatchStateSync)[^1]["snapshot"]!["rentAmount"]}");
            Tile(1).houseCount = 2;
        }

        Send(Ali, OpCodes.Move);
        Send(Ali, OpCodes.LandOnMoveTarget, new { tileId = 1 });
        if (then.StartsWith("sells", StringComparison.Ordinal))
            Assert.Equal(named, Last(Ali, OpCodes.ActionResult, "rentAmount"));
        Send(Bita, OpCodes.BuildHouse, new { id = 1 });
        Send(Bita, OpCodes.BuildHouse, new { id = 1 });
        // Makes sure that the board's rent has really risen above the named one. Without this the
        // last check would pass even if the rent were worked out afresh.
        Assert.True(Match.Board.RentOf(Tile(1)) > int.Parse(named));
        Send(Ali, OpCodes.RentTile);
        Assert.Equal(named, Last(Ali, OpCodes.RentTile, "amount"));
    }

    /// <summary>
    /// Bita gets the second utility between the toss and the payment. The rent stays at what the
    /// die of 5 gave for a single utility, not for the full group.
    /// </summary>
    [Fact]
    public void AUtilitysRentIsNamedByItsDie()
    {
        Begin(GameMode.Online2Vs2);
        var utilities = Match.Board.Tiles.Where(tile => tile.tileType == TileType.PublicService).ToArray();
        utilities[0].GiveTo(Seat(Bita));
        LandOn(Ali, utilities[0].id);
        Luck.Faces.Enqueue(5);
        Send(Ali, OpCodes.TossDice);
        utilities[1].GiveTo(Seat(Bita));
        Send(Ali, OpCodes.RentTile);
        Assert.Equal($"{TileFigures.UtilityRent(5, false)}", Last(Ali, OpCodes.RentTile, "amount"));
    }

    /// <summary>
    /// Ali's wallet is short by a number of house prices, and the server must raise the rest when
    /// time runs out. Three houses stand on the board. One missing price sells one house, and three
    /// sell all three. Four missing in Online4Player ruins Ali with no house sold, since selling
    /// them wouldn't save him. Four missing in Online2Vs2 sells all three and then takes a loan on
    /// the dearest tile.
    /// </summary>
    [Theory]
    [InlineData(GameMode.Online4Player, TileType.Tax, 1, 1, false)]
    [InlineData(GameMode.Online4Player, TileType.Tax, 4, 0, false)]
    [InlineData(GameMode.Online2Vs2, TileType.PublicService, 3, 3, false)]
    [InlineData(GameMode.Online2Vs2, TileType.Tax, 4, 3, true)]
    public void WhoeverCouldStillPayHasTheMoneyRaised(GameMode mode, TileType what, int housesMissing, int housesSold, bool borrows)
    {
        Begin(mode);
        // With partners, the houses and tiles belong to the partner, so the rows for Online2Vs2
        // also prove that a partner's property is used for Ali's debt.
        var builder = mode == GameMode.Online2Vs2 ? People[2] : Ali;
        var dearest = Match.Board.Tiles.MaxBy(tile => tile.loanPrincipal)!;
        Match.Board.GroupOf(Tile(1)).Append(dearest).ToList().ForEach(tile => tile.GiveTo(Seat(builder)));
        (Tile(1).houseCount, Tile(2).houseCount) = (2, 1);
        // The tile is put up for sale beforehand so that the last check can show that taking a
        // loan on it withdraws the offer.
        Send(builder, OpCodes.MatchLogAdd, new { message = $"OfferSell*{dearest.value}*0**-1*{dearest.id}*x" });
        var owed = Match.Board.Tiles.First(tile => tile.tileType == what);
        if (what == TileType.PublicService)
            owed.GiveTo(Seat(Bita));
        LandOn(Ali, owed.id);
        Luck.Faces.Enqueue(6);
        var house = Tile(1).HouseSellPrice;
        // The wallet gets the debt less the missing house prices. For a debt of 200 and a house
        // price of 50, three missing houses leave 50.
        Seat(Ali).Wallet.Money = (what == TileType.Tax ? owed.value : TileFigures.UtilityRent(6, fullGroup: false)) - (housesMissing * house);
        AwaitTurn(Bita);

        var isOut = housesMissing > housesSold && !borrows;
        Assert.Equal((isOut, housesSold, borrows), (Seat(Ali).IsBroke, Heard(Bita, OpCodes.SellDevelopment).Count, dearest.isInLoan));
        // After the debt is paid, what remains is what was raised beyond the gap. With four prices
        // missing and three houses sold, one house price comes out of the loan, and the rest of
        // the loan stays in the wallet.
        Assert.Equal(isOut ? 0 : ((housesSold - housesMissing) * house) + (borrows ? dearest.loanPrincipal : 0), Seat(Ali).Wallet.Money);
        Assert.Equal(!borrows, dearest.IsOffered);
    }

    /// <summary>
    /// The partner spends from the same wallet that owes the tax, so a purchase may not eat into
    /// it. With a tax of 100 and a price of 50, 149 coins are refused and 150 go through, leaving
    /// exactly 100.
    /// </summary>
    [Theory]
    [InlineData("builds", OpCodes.ActionResult)]
    [InlineData("pays a loan back", OpCodes.ActionResult)]
    [InlineData("buys a city", OpCodes.PurchaseTileResult)]
    public void APartnerCantSpendWhatADebtNeeds(string deed, long answer)
    {
        Begin(GameMode.Online2Vs2);
        var partner = People[2];
        Match.Board.GroupOf(Tile(1)).ForEach(tile => tile.GiveTo(Seat(partner)));
        var city = Match.Board.Tiles.Last(tile => tile.tileType == TileType.Street);
        city.GiveTo(Seat(Bita));
        Send(Bita, OpCodes.MatchLogAdd, new { message = $"OfferSell*{city.value}*1*x*-1*{city.id}*id" });
        var (opCode, price) = deed switch
        {
            "builds" => (OpCodes.BuildHouse, Tile(1).HousePrice),
            "buys a city" => (OpCodes.PurchaseTile, city.value),
            _ => (OpCodes.PayLoan, Tile(1).loanRepayAmount),
        };
        // A loan can be paid back only if there is one, while the rows that build or buy need the
        // group free of loans.
        Tile(1).isInLoan = opCode == OpCodes.PayLoan;
        var tax = Match.Board.Tiles.First(tile => tile.tileType == TileType.Tax);
        Seat(Ali).Wallet.Money = tax.value + price - 1;
        LandOn(Ali, tax.id);
        // The payload carries both id and tileId because a purchase reads the city from tileId,
        // while building and repaying go by id.
        Send(partner, opCode, new { id = 1, tileId = city.id });
        Assert.Equal("DEBT_COMES_FIRST", Last(partner, answer, "error_key"));
        Seat(Ali).Wallet.Money++;
        Send(partner, opCode, new { id = 1, tileId = city.id });
        Assert.Equal(tax.value, Seat(Ali).Wallet.Money);
    }

    /// <summary>
    /// An exception to the rule that a debt comes first: buying this very tile removes the rent.
    /// The wallet holds just the price, so afterwards it is empty, and Ali's request to pay costs
    /// him nothing and doesn't ruin him.
    /// </summary>
    [Fact]
    public void APartnerMayBuyTheTileWhoseRentIsDue()
    {
        Begin(GameMode.Online2Vs2);
        Match.Board.GroupOf(Tile(1)).ForEach(tile => tile.GiveTo(Seat(Bita)));
        Send(Bita, OpCodes.MatchLogAdd, new { message = $"OfferSell*{Tile(1).value}*1*x*-1*1*id" });
        Seat(Ali).Wallet.Money = Tile(1).value;
        LandOn(Ali, 1);
        Assert.Equal(MatchPhase.Rent, Match.Phase);
        Send(People[2], OpCodes.PurchaseTile, new { tileId = 1 });
        Send(Ali, OpCodes.RentTile);
        Assert.Equal((Seat(People[2]), false, 0), (Tile(1).Owner, Seat(Ali).IsBroke, Seat(Ali).Wallet.Money));
    }

    /// <summary>
    /// With JailTurn at 1 the fine counts as a debt that the partner must leave covered. The wallet
    /// is one coin short of fine and house together, so the house is refused.
    /// </summary>
    [Fact]
    public void APartnerCantSpendTheFineThatIsTheOnlyWayOutOfJail()
    {
        Begin(GameMode.Online2Vs2);
        Match.Board.GroupOf(Tile(1)).ForEach(tile => tile.GiveTo(Seat(Bita)));
        (Seat(Bita).IsInJail, Seat(Bita).JailTurn) = (true, 1);
        AwaitTurn(Bita);
        Seat(Bita).Wallet.Money = MatchSettings.Shipped.JailFine + Tile(1).HousePrice - 1;
        Send(People[3], OpCodes.BuildHouse, new { id = 1 });
        Assert.Equal("DEBT_COMES_FIRST", Last(People[3], OpCodes.ActionResult, "error_key"));
    }

    [Fact]
    public void APartnerBuildsWhileTheRentHasNoNameYet()
    {
        Begin(GameMode.Online2Vs2);
        Match.Board.GroupOf(Tile(1)).ForEach(tile => tile.GiveTo(Seat(People[2])));
        var utility = Match.Board.Tiles.First(tile => tile.tileType == TileType.PublicService);
        utility.GiveTo(Seat(Bita));
        LandOn(Ali, utility.id);
        // The utility is in loan while Ali tosses and free again right after, with the phase still
        // at Rent. That gives a rent phase in which no amount has been named, so there is nothing
        // to hold back from the partner's house.
        Send(Bita, OpCodes.PutTileInLoan, new { utility.id });
        Send(Ali, OpCodes.TossDice);
        Send(Bita, OpCodes.PayLoan, new { utility.id });
        Assert.Equal((MatchPhase.Rent, false), (Match.Phase, utility.isInLoan));
        Send(People[2], OpCodes.BuildHouse, new { id = 1 });
        Assert.Equal(1, Tile(1).houseCount);
    }

    [Fact]
    public void HousesAlsoPayTheFineOfTheJail()
    {
        Begin();
        Match.Board.GroupOf(Tile(1)).ForEach(tile => tile.GiveTo(Seat(Bita)));
        Tile(2).houseCount = 1;
        // One coin is missing for the fine, so the only house must be sold. Fine less one, plus
        // the sale, less the fine leaves the sale price less one, which is what the end of the
        // test expects.
        Seat(Bita).Wallet.Money = MatchSettings.Shipped.JailFine - 1;
        (Seat(Bita).IsInJail, Seat(Bita).JailTurn) = (true, 1);
        Luck.Faces.Enqueue(5);
        World.PlayUntil(() => !Seat(Bita).IsInJail);
        Assert.Equal((false, Tile(2).HouseSellPrice - 1, 0), (Seat(Bita).IsBroke, Seat(Bita).Wallet.Money, Tile(2).houseCount));
    }

    [Fact]
    public void CheatsAndRubbishChangeNothing()
    {
        Begin();
        Tile(1).GiveTo(Seat(Ali));
        Tile(2).GiveTo(Seat(Ali));
        Tile(4).GiveTo(Seat(Bita));
        var group = Match.Board.GroupOf(Match.Board.Tiles.Last(tile => tile.tileType == TileType.Street));
        group.ForEach(tile => tile.GiveTo(Seat(Bita)));
        // A house in the group matters to two of the tries below: the loan on this tile and the
        // offer of its neighbour group[1] must both fail.
        group[0].houseCount = 1;
        // Taken after the setup and before the first try, so that a difference at the end can only
        // come from what Bita sent.
        var before = Table;
        var coins = Bita.Account.Player.coin;
        (long, object)[] tries =
        [
            (OpCodes.TossDice, new { userId = Ali.UserId, amount = "6" }),
            (OpCodes.BuyTile, new { id = "5" }),
            (OpCodes.RecieveForChance, new { amount = "900" }),
            (OpCodes.BuildHouse, new { id = "1", userId = Ali.UserId }),
            (OpCodes.BuildHouse, new { id = "4" }),
            (OpCodes.PutTileInLoan, new { id = "1" }),
            (OpCodes.PutTileInLoan, new { id = group[0].id }),
            (OpCodes.PayLoan, new { id = "-7" }),
            (OpCodes.MatchLogAdd, new { message = $"OfferSell*{Tile(1).value}*0**-1*1*x" }),
            (OpCodes.MatchLogAdd, new { message = $"OfferSell*{Tile(4).value + 41}*1**-1*4*x" }),
            (OpCodes.MatchLogAdd, new { message = $"OfferSell*{group[1].value}*1**-1*{group[1].id}*x" }),
            (OpCodes.PurchaseTile, new { tileId = 1, price = 0 }),
            (OpCodes.MatchBrokeRequest, new { rank = 1 }),
            (OpCodes.GameOver, new { results = new[] { new { user_id = Bita.UserId, rank = 1 } } }),
            (OpCodes.SpendOperationRequest, new { operation = "in_match_reroll_gem" }),
        ];
        // All of these come from Bita while Ali is to roll. They act in Ali's name, touch Ali's
        // tiles, name their own amounts, prices or ranks, or break a rule on tiles that Bita does
        // own.
        foreach (var (opCode, payload) in tries)
            Send(Bita, opCode, payload);
        foreach (var opCode in Enumerable.Range(0, 46).Concat(Enumerable.Range(2100, 10)))
        {
            // The three kinds fail at different depths: the first isn't complete JSON, the second
            // is JSON but no object, and the third is an object whose fields have the wrong types.
            foreach (var rubbish in new[] { "[", "7", """{"id":{},"tileId":1e99,"message":[],"operation":3,"requestId":1}""" })
                Send(Bita, opCode, rubbish);
        }

        Assert.Equal(before, Table);
        Assert.Equal(MatchPhase.Roll, Match.Phase);
        Assert.Equal(coins, Bita.Account.Player.coin);
        Assert.Contains("Not a player", Join(NewPlayer()).ToString());
    }

    [Fact]
    public void APurchaseNeedsTheMoneyAndARequestActsOnce()
    {
        Begin();
        LandOn(Ali, 5);
        Seat(Ali).Wallet.Money = Tile(5).value - 1;
        // The price in the request is ignored. The tile's own value counts, and with one coin too
        // few the purchase is refused and the turn moves on.
        Send(Ali, OpCodes.BuyTile, new { id = "5", price = "1" });
        Assert.Null(Tile(5).Owner);
        Assert.Equal("INSUFFICIENT_FUNDS", Last(Ali, OpCodes.ActionResult, "error_key"));
        Assert.Equal(MatchPhase.NextTurn, Match.Phase);

        Tile(1).GiveTo(Seat(Bita));
        Tile(2).GiveTo(Seat(Bita));
        // Both requests carry the same requestId, so one house is built and paid for. It lands on
        // tile 1 although the request names tile 2, so the id doesn't settle which tile of the
        // group gets the house.
        Send(Bita, OpCodes.BuildHouse, new { id = "2", requestId = "a" });
        Send(Bita, OpCodes.BuildHouse, new { id = "2", requestId = "a" });
        Assert.Equal(1, Tile(1).houseCount);
        Assert.Equal(0, Tile(2).houseCount);
        Assert.Equal(800 - Tile(1).HousePrice, Seat(Bita).Wallet.Money);
    }

    [Fact]
    public void ExtrasArePaidWithWhatTheyGrantOrNotAtAll()
    {
        Begin();
        // These 13 gems pay for two rerolls but not for a third, although each request claims a
        // reroll_index of 0. Bita therefore hears three tosses: the first one and two rerolls.
        World.Change(Ali.UserId, me => me.Player.gem = 2 + 4 + 7);
        Send(Ali, OpCodes.TossDice);
        for (var reroll = 0; reroll < 3; reroll++)
            Send(Ali, OpCodes.SpendOperationRequest, new { operation = "in_match_reroll_gem", reroll_index = 0 });
        Assert.Equal("INSUFFICIENT_BALANCE", Last(Ali, OpCodes.SpendOperationResult, "error_key"));
        Assert.Equal(3, Heard(Bita, OpCodes.TossDice).Count);

        World.Change(Ali.UserId, me => me.Player.gem = 50);
        // The move ends the time for rerolls. A request after it must fail before anything is
        // charged, so the 50 gems stay.
        Send(Ali, OpCodes.Move);
        Send(Ali, OpCodes.SpendOperationRequest, new { operation = "in_match_reroll_gem" });
        Assert.Equal("REROLL_WINDOW_EXPIRED", Last(Ali, OpCodes.SpendOperationResult, "error_key"));
        Assert.Equal(50, Ali.Account.Player.gem);
    }

    [Fact]
    public void WhoeverPaysForAnotherRollGetsAnotherFace()
    {
        Begin();
        World.Change(Ali.UserId, me => me.Player.ticketInventory.reroll = 30);
        Send(Ali, OpCodes.TossDice);
        for (var reroll = 0; reroll < 30; reroll++)
            Send(Ali, OpCodes.SpendOperationRequest, new { operation = "in_match_reroll_ticket" });
        var faces = Heard(Bita, OpCodes.TossDice).Select(toss => $"{toss["amount"]}").ToArray();
        Assert.Equal((31, 6), (faces.Length, faces.Distinct().Count()));
        // Pairs each face with the next one. The 31 tosses give 30 pairs, and no reroll may repeat
        // the face it replaces.
        Assert.All(faces.Zip(faces[1..]), pair => Assert.NotEqual(pair.First, pair.Second));
    }

    [Fact]
    public void PlacesAreBookedOnceAndRentsDoubleAfterTheSecondBankruptcy()
    {
        Begin();
        World.Change(People[3].UserId, me => (me.Player.boosterActivatedAt, me.Player.boosterDuration, me.Player.xp) = (World.Now.ToUnixTimeSeconds(), 3600, 6561));
        Tile(1).GiveTo(Seat(Ali));
        Ruin(Ali);
        Assert.True(Tile(1).IsHeldByBank);
        Assert.Equal(Tile(1).value, Tile(1).offerPrice);
        Assert.Equal(Tile(1).consRent, Match.Board.RentOf(Tile(1)));
        // The rank in the request is ignored: Ali was the first to go out of four, so the answer
        // is place 4.
        Send(Ali, OpCodes.MatchBrokeRequest, new { rank = 1 });
        Assert.Equal("4", Last(Ali, OpCodes.MatchBrokeResult, "rank"));
        Assert.Equal("false", Last(Ali, OpCodes.MatchBrokeResult, "already_granted"));
        Ruin(Bita);
        Assert.Equal(2 * Tile(1).consRent, Match.Board.RentOf(Tile(1)));
        Ruin(People[2]);
        Assert.False(World.Server.Get<Matches>().ArePlayed);

        // Each began with 1000 coins and paid a fee of 100. The places from last to first pay 10,
        // 50, 110 and 220, and the winner's booster doubles the last to 440, which makes 1340.
        Assert.Equal([910, 950, 1010, 1340], People.Select(client => client.Account.Player.coin));
        Assert.Equal([false, false, false, true], Heard(Ali, OpCodes.GameOver).Single()["results"]!.AsArray().Select(row => (bool)row!["already_granted"]!));
        var winner = People[3].Account.Player;
        Assert.Equal(24, winner.cup);
        Assert.Equal(1, winner.gamesWon);
        Assert.Equal(2, winner.gamesPlayed);
        Assert.Equal(10, winner.level);
        Assert.Equal(847, winner.xp);
    }

    [Fact]
    public void ABoosterThatEndsDuringAMatchCountsForAllOfIt()
    {
        Find();
        // The booster is set between finding the match and joining it, and runs out after 5
        // seconds of the 6 that are played. Last place still pays double: 1000 less 100 plus 20 is
        // 920.
        World.Change(Ali.UserId, me => (me.Player.boosterActivatedAt, me.Player.boosterDuration) = (World.Now.ToUnixTimeSeconds(), 5));
        Array.ForEach(People, client => Join(client));
        World.Play(6);
        Ruin(Ali);
        Assert.Equal((false, 920), (Ali.Account.HasBooster, Ali.Account.Player.coin));
    }

    [Fact]
    public void WhoseOfferIsRefusedHearsAgainOfThePartnersThatStands()
    {
        Begin(GameMode.Online2Vs2);
        var partner = People[2];
        var offer = new { message = $"OfferSell*{Tile(1).value}*0**-1*1*id" };
        Tile(1).GiveTo(Seat(Ali));
        Send(Ali, OpCodes.MatchLogAdd, offer);
        Send(partner, OpCodes.MatchLogAdd, offer);
        Assert.Equal("false", Last(partner, OpCodes.MatchLogAddResult, "success"));
        // The partner hears the event once when Ali's offer is made and again when the partner's
        // own is refused. Ali isn't told a second time.
        Assert.Equal(2, Heard(partner, OpCodes.MatchLogEvent).Count);
        Assert.Single(Heard(Ali, OpCodes.MatchLogEvent));
    }

    [Fact]
    public void AListenerThatFailsLosesItsOwnWorkAndNothingElse()
    {
        // Has to come before Begin, so that the feature is already listening when the match
        // starts.
        World.Settings.MoreFeatures.Add(typeof(Clumsy));
        Begin();
        Array.ForEach(People[..3], Ruin);
        Assert.Equal(3, Heard(Ali, OpCodes.PayTax).Count);
        Assert.Single(Heard(Ali, OpCodes.GameOver));
        Assert.Empty(Heard(Ali, OpCodes.MinigameMatchFeedback));
        Assert.Equal([910, 950, 1010, 1120], People.Select(client => client.Account.Player.coin));

        // A game on the device is open only to an account that has played none, and the match
        // above has counted as one.
        World.Change(Ali.UserId, me => me.Player.gamesPlayed = 0);
        var fakeOnlineGameId = (string)Ali.Call("start_fake_online_game")["fakeOnlineGameId"]!;
        Ali.Call("submit_fake_online_result", new { rank = 2, fakeOnlineGameId });
        Ali.Call("submit_fake_online_result", new { rank = 2, fakeOnlineGameId });
        // From 910 the fee takes 100 and second place pays 110. The repeated report adds nothing,
        // and neither does the present of the failing listener.
        Assert.Equal(920, Ali.Account.Player.coin);
        Assert.NotEmpty(World.TakeFaults());
    }

    /// <summary>
    /// Both listeners do their work first and throw afterwards, so there is something to undo: a
    /// message in one and a booking in the other.
    /// </summary>
    sealed class Clumsy : Feature
    {
        [On]
        static void Stumble(PawnLanded landed)
        {
            landed.Match.SendFeedback(landed.Seat, new { });
            throw new InvalidOperationException();
        }

        [On]
        void Stumble(MatchRewarded rewarded)
        {
            // An amount this large would stand out in the balances the test compares. Even the
            // save before the exception must not make it last.
            rewarded.Account.Book("present", reward: Goods.Coins(5000));
            Accounts.Save();
            throw new InvalidOperationException();
        }
    }

    [Fact]
    public void MoneyThatComesBeforeTheNextTurnBringsTheChoiceThatItLacked()
    {
        Begin();
        Tile(1).GiveTo(Seat(Ali));
        // One coin short on landing, so no purchase is offered and the phase goes straight to
        // NextTurn. The loan then brings enough money, and the offer returns.
        Seat(Ali).Wallet.Money = Tile(5).value - 1;
        LandOn(Ali, 5);
        Assert.Equal(MatchPhase.NextTurn, Match.Phase);

        Send(Ali, OpCodes.PutTileInLoan, new { id = 1 });
        Assert.Equal(MatchPhase.Purchase, Match.Phase);
        Send(Ali, OpCodes.BuyTile, new { id = "5" });
        Assert.Equal(Seat(Ali), Tile(5).Owner);
        Assert.Equal(MatchPhase.NextTurn, Match.Phase);
        // Once the tile is bought there is no choice left to bring back, so a further change of
        // money leaves the phase alone.
        Send(Ali, OpCodes.PayLoan, new { id = 1 });
        Assert.Equal(MatchPhase.NextTurn, Match.Phase);
    }

    /// <summary>The device had not heard yet what a house had cost. It has closed its panel, and opens it no more.</summary>
    [Theory]
    [InlineData(OpCodes.BuyTile)]
    [InlineData(OpCodes.PassBuyTile)]
    [InlineData(OpCodes.AuctionStarted)]
    public void MoneyThatComesAfterTheAnswerBringsNoChoice(long answer)
    {
        Begin();
        Tile(1).GiveTo(Seat(Ali));
        Seat(Ali).Wallet.Money = Tile(5).value - 1;
        LandOn(Ali, 5);
        // The answer arrives although the server offered no purchase. It still settles the matter
        // for this landing, so the money from the loan doesn't reopen it.
        Send(Ali, answer, new { id = "5" });
        Send(Ali, OpCodes.PutTileInLoan, new { id = 1 });
        Assert.Equal(MatchPhase.NextTurn, Match.Phase);
        Assert.Null(Tile(5).Owner);
    }

    [Fact]
    public void NobodyWaitsForAPurchaseThatCanNoLongerBePaidAfterAReturn()
    {
        Begin();
        LandOn(Ali, 1);
        Send(Ali, OpCodes.LandOnMoveTarget, new { tileId = 1 });
        Assert.Equal(MatchPhase.Purchase, Match.Phase);

        // Reporting the landing again checks the price anew. While Ali could pay, the phase stayed
        // at Purchase; with one coin left, the turn goes on instead of waiting for an answer.
        Seat(Ali).Wallet.Money = 1;
        Send(Ali, OpCodes.LandOnMoveTarget, new { tileId = 1 });
        Assert.Equal(MatchPhase.NextTurn, Match.Phase);
    }
}

/*
 * Checks how the client's match driver turns messages from the server into seats, tiles, wallets
 * and turns. A test calls Begin to reach a started match, speaks for the server through Tell or
 * GiveTurn, lets game time pass with Play or PlayUntil, and then reads the match's state or what
 * the game sent back. Seats travel as values parted by stars, beginning with money, tile, jail and
 * disconnection; tiles as values parted by colons, beginning with the owner's place in the order
 * and the houses. Every wallet starts at 700, or at 2000 in the team mode, so the expected amounts
 * are counted from there.
 */
namespace Brelta.Client.Tests.Online;

public sealed class OnlineStateTests : ScriptedMatch
{
    [Fact]
    public void AStartOfTurnHealsWhatWasMissedAndASecondOneStartsNothing()
    {
        Begin();
        // One message mixes good and bad entries: Ali's can't be read, so his 700 must stay, while
        // Bita's 310 and tile 7 and both tiles still get through. A bad entry may not cost its
        // neighbours.
        GiveTurn(Ali, $"'player_bita':'310*7*0*0*0*0*0','player_ali':'broken',{Owned(1, Bita, houses: 1)},{Owned(5, Me)},'roundsUntilNextDiscount':'2','totalTurnsCompleted':'9'");

        Assert.Equal(310, Seat(Bita).config.money);
        Assert.Equal(7, Seat(Bita).pawn.finalTile!.GetId());
        Assert.Equal(700, Seat(Ali).config.money);
        Assert.Equal(Seat(Bita), TileAt(1).owner);
        Assert.Equal(1, TileAt(1).GetHouseCount());
        Assert.Equal(Seat(Me), TileAt(5).owner);
        // Nine completed turns at a table of four come to two full rounds.
        Assert.Equal(2, Match.tileDiscountManager!.totalRoundsCompleted);

        // Ten seconds of Ali's turn pass before the same start comes again. If the repetition
        // began the turn anew, the clock would be refilled and the check for 25 seconds would find
        // them.
        Game.Play(10);
        GiveTurn(Ali);
        Assert.False(Seat(Ali).HasTurnTimeAtLeast(25));
        GiveTurn(Me);
        // Compares the whole list, so it fails as well if Ali's turn is still marked as running
        // beside the new one.
        Assert.Equal([Seat(Me)], Match.playerList.Where(seat => seat.IsMyTurn));
    }

    [Fact]
    public void AWholeStateLaysTheTableAnewAndAPartOnlyCorrectsIt()
    {
        Begin(ownPlace: 3);
        GiveTurn(Ali, Owned(1, Ali));
        // In a partial state, money and disconnection are taken over but the pawn stays on tile 0
        // although the entry says 9. The entry for Ali stands beside the snapshot, not in it, and
        // must not touch his 700.
        Tell(OpCodes.MatchStateSync, "{'partial':'1','snapshot':{'player_bita':'300*9*0*1*0*0*0'},'player_ali':'1*0*0*0'}");
        Assert.Equal(300, Seat(Bita).config.money);
        Assert.Equal(0, Seat(Bita).pawn.finalTile!.GetId());
        Assert.True(Seat(Bita).config.isDisconnectedFromGame);
        Assert.Equal(700, Seat(Ali).config.money);
        Assert.Equal(Seat(Ali), TileAt(1).owner);

        // Without the partial mark the same kind of message counts in full: Bita's pawn goes to 9,
        // the entry beside the snapshot sets Ali to 1, and tile 1, which isn't mentioned, loses
        // its owner. The 85 in the fifth value of tile 4 puts it up for sale.
        Tell(OpCodes.MatchStateSync, $"{{'snapshot':{{'player_bita':'300*9*0*0*0*0*0','tile4*False':'{PlaceOf(Bita)}:0:0:0:85:0:0'}},'player_ali':'1*0*0*0'}}");
        Assert.Equal(9, Seat(Bita).pawn.finalTile!.GetId());
        Assert.Equal(1, Seat(Ali).config.money);
        Assert.Null(TileAt(1).owner);
        Assert.Equal(Seat(Bita), TileAt(4).owner);
        Assert.True(TilesForSaleManager.Instance!.IsTileForSale(4));

        // The driver can also ask for the state itself. The answer holds it as JSON text inside
        // JSON, and a seat entry of four values is enough.
        World.Script("get_match_state", _ => new { success = true, state = """{"player_ali":"55*2*0*0"}""" });
        Game.Wait(Driver.SyncGame);
        Assert.Equal(55, Seat(Ali).config.money);
        Assert.Equal(2, Seat(Ali).pawn.finalTile!.GetId());
    }

    [Fact]
    public void NumbersAndFlagsCountInWhateverFormTheyCome()
    {
        Begin();
        GiveTurn(Ali, Owned(1, Ali));
        // Set by hand first, so that the false in the next message has something to change.
        Match.bankRentDoubled = true;
        // Flags come here as True, true, 1 and 0 and as real JSON booleans, and one value of the
        // robot's entry is no number at all. The entries must be read all the same.
        Tell(OpCodes.MatchStateSync, "{'partial':true,'snapshot':{'player_bita':'300*9*True*0*0*0*0','player_bot_1':'250*4*1*true*none*0*0','bankRentDoubled':false}}");
        // A number with a decimal point has to work as a tile id and as a wallet. The buyer's 620
        // replaces the 300 from the message before, and the tile passes from Ali to Bita.
        Tell(OpCodes.PurchaseTileResult, "{'success':'TRUE','tileId':1.0,'price':80,'buyerUserId':'bita','buyerMoney':620.0}");
        Tell(OpCodes.AuctionTilesSelected, "{'tiles':[5,'7']}");

        Assert.Equal([5, 7], Match.boardManager!.tiles.Where(tile => tile.IsAuctionCandidate).Select(tile => tile.GetId()));
        Assert.Equal(620, Seat(Bita).config.money);
        Assert.True(Seat(Bita).isInJail);
        Assert.Equal(Seat(Bita), TileAt(1).owner);
        Assert.Equal(250, Seat(Robot).config.money);
        Assert.True(Seat(Robot).config.isDisconnectedFromGame);
        Assert.False(Match.bankRentDoubled);
    }

    [Fact]
    public void AnAuctionIsWonByTheFirstInTheRankingWhoStayedIn()
    {
        Begin();
        GiveTurn(Ali, "'player_ali':'700*4*0*0*0*0*0'");
        Tell(OpCodes.AuctionStarted, "{'tile_id':4,'user_id':'ali'}");
        Tell(OpCodes.AuctionBid, "{'tileId':'4','bid':'10','userId':'bita','playerTotal':'20','currentBid':'20','highBidderUserId':'bita'}");
        Assert.True(Match.auctionManager!.HasActiveAuction);
        Game.Play(5);
        // Ali leads with 30 and is even named as userId, but the last value of his entry is 1, and
        // that rules him out. Bita's entry ends in 0, so she gets the tile for her own 20: 700 -
        // 20 = 680.
        Tell(OpCodes.AuctionResolved, "{'tileId':'4','userId':'ali','bid':'30','participants':'ali:30:1,bita:20:0','player_bita':'680*0*0*0*0*0*0'}");
        Game.Play(5);

        Assert.Equal(Seat(Bita), TileAt(4).owner);
        Assert.Equal(680, Seat(Bita).config.money);
        Assert.False(Match.auctionManager.HasActiveAuction);
    }

    [Fact]
    public void PartnersShareWhatOneOfThemPays()
    {
        // With place 2 the order is Ali, Bita, ME, robot, and sides alternate. Ali and the player
        // are therefore partners.
        Begin(GameMode.Online2Vs2, ownPlace: 2);
        GiveTurn(Ali);
        // Only Ali's wallet is in the message. The partner's must follow it to 2000 - 60 = 1940,
        // while the other side keeps 2000.
        Tell(OpCodes.BuyTile, "{'id':'1','userId':'ali','price':'60','player_ali':'1940*1*0*0*1*0*0'}");
        Game.Play(3);

        Assert.Equal([1940, 2000, 1940, 2000], Match.playerList.Select(seat => seat.config.money));
        Assert.Equal(Seat(Ali), TileAt(1).owner);
    }

    [Fact]
    public void AnotherPlayersTurnIsWatchedAndPaidOnce()
    {
        Begin();
        GiveTurn(Ali, Owned(2, Me));
        // Both messages arrive twice with the same rollSeq, which marks them as the same roll. The
        // second copy must not move the pawn again.
        for (var copy = 0; copy < 2; copy++)
        {
            Tell(OpCodes.TossDice, "{'userId':'ali','amount':'2','rollSeq':'1','pawnFromTileId':'0','landingTileId':'2','landingTileType':'Street','rentAmount':'12'}");
            Tell(OpCodes.Move, "{'userId':'ali','amount':'2','rollSeq':'1','landingTileId':'2','moveKind':'dice'}");
        }

        Game.Play(4);
        // The wallets are already those after the rent: 700 - 12 = 688 and 700 + 12 = 712. Taking
        // the 12 once more on top would give 676 and 724.
        Tell(OpCodes.RentTile, "{'id':'2','userId':'ali','amount':'12','player_ali':'688*2*0*0*0*0*0','player_ME':'712*0*0*0*0*0*0'}");
        Game.Play(3);

        Assert.Equal(2, Seat(Ali).pawn.finalTile!.GetId());
        Assert.Equal(688, Seat(Ali).config.money);
        Assert.Equal(712, Seat(Me).config.money);
    }

    [Fact]
    public void TheFineIsTakenOnceAlsoWhenItsMessageCarriesTheNewWallet()
    {
        Begin();
        GiveTurn(Ali, "'player_ali':'70*6*1*0*0*0*0'");
        // The wallet of 20 is what is left of 70 after the fine of 50. Taking the fine from it
        // again would leave -30, which is why the test also looks at isBroke.
        Tell(OpCodes.BreakWithMoney, "{'userId':'ali','amount':'50','player_ali':'20*6*0*0*0*0*0'}");
        Game.Play(2);

        Assert.Equal(20, Seat(Ali).config.money);
        Assert.False(Seat(Ali).isBroke);
        Assert.False(Seat(Ali).isInJail);
    }

    /// <summary>
    /// The purchase is shown before the server has spoken, and its answer decides whether it
    /// stands. Success and already_owned both keep the tile; the other two errors give back tile
    /// and money, and only the lack of money is told to the player.
    /// </summary>
    [Theory]
    [InlineData("'success':'1'", true, false)]
    [InlineData("'success':'0','error_key':'already_owned'", true, false)]
    [InlineData("'success':'0','error_key':'INSUFFICIENT_FUNDS'", false, true)]
    [InlineData("'success':'0','error_key':'NOT_YOUR_TURN'", false, false)]
    public void TheServersAnswerSettlesAPurchaseThatWasShownAheadOfIt(string answer, bool keepsTile, bool isTold)
    {
        Begin();
        GiveTurn(Me);
        Game.PlayUntil(() => Seat(Me).dice.IsClickable, atMost: 5);
        Game.Play(3);
        Game.Press(Seat(Me).dice);
        // The roll comes from the server, also for the player's own throw. Without this message
        // the pawn would have no target, and the panel for tile 2 wouldn't open.
        Tell(OpCodes.TossDice, "{'userId':'ME','amount':'2','rollSeq':'1','rerollWindowSecondsRemaining':'3','pawnFromTileId':'0','landingTileId':'2','landingTileType':'Street'}");
        Game.PlayUntil(() => Game.Find<TileLandUnBoughtPanel>() is { IsOpen: true }, atMost: 10);
        Game.Play(1);
        Game.Press(Game.Find<TileLandUnBoughtPanel>()!.payButton);
        Game.Play(0.3);
        // No answer has been sent yet, so owner and wallet here come from the game's own
        // prediction.
        Assert.Equal(Seat(Me), TileAt(2).owner);
        Assert.Equal(700 - TileAt(2).currentConfig.value, Seat(Me).config.money);
        // Distinct keeps the order of first appearance, so this checks the sequence of the moves
        // too. Log requests and timer resets are left out because they may come at any point
        // between.
        Assert.Equal([OpCodes.TossDice, OpCodes.Move, OpCodes.LandOnMoveTarget, OpCodes.BuyTile],
            Sent.Select(message => message.OpCode).Where(opCode => opCode is not (OpCodes.MatchLogGet or OpCodes.ResetTurnTimer)).Distinct());

        Tell(OpCodes.ActionResult, $"{{{answer},'actionOpCode':'3','id':'2','userId':'ME'}}");

        // After a refusal the tile has no owner and the wallet is back at 700. In every case the
        // prediction itself must be gone, or later messages would still be weighed against it.
        Assert.Equal(keepsTile ? (Seat(Me), 700 - TileAt(2).currentConfig.value) : (null, 700), (TileAt(2).owner, Seat(Me).config.money));
        Assert.False(Seat(Me).HasPendingPredictedBuy());
        Assert.Equal(isTold, Shows("common.don_t_have_enough_money"));
    }

    [Fact]
    public void OnlyNewsOfSellingTakesAnOwnBuildingAway()
    {
        Begin();
        GiveTurn(Ali, $"{Owned(1, Me)},{Owned(2, Me)},{Owned(4, Bita, houses: 2)}");
        // The server's own word raises the player's tile 1 to one house and sets the wallet to
        // 650.
        Tell(OpCodes.BuildHouse, $"{{'id':'1','userId':'ME','player_ME':'650*0*0*0*0*0*0',{Owned(1, Me, houses: 1)}}}");
        // The next turn tells of no house on tile 1 and of one instead of two on tile 4. The
        // player's own tile keeps its house, as such a message may be older than the building;
        // Bita's tile is corrected downwards.
        GiveTurn(Bita, $"{Owned(1, Me)},{Owned(4, Bita, houses: 1)}");
        Assert.Equal(1, TileAt(1).GetHouseCount());
        Assert.Equal(1, TileAt(4).GetHouseCount());
        Assert.Equal(650, Seat(Me).config.money);

        // This says the same about tile 1 as the turn before did, but as news of a sale, and so it
        // counts.
        Tell(OpCodes.SellDevelopment, $"{{'id':'1','userId':'ME','player_ME':'675*0*0*0*0*0*0',{Owned(1, Me)}}}");
        Assert.Equal(0, TileAt(1).GetHouseCount());
        Assert.Equal(675, Seat(Me).config.money);
    }

    [Fact]
    public void TheTilesOfABrokeSeatGoToTheBankOneByOneAndRentsDoubleAfterTheSecond()
    {
        Begin();
        GiveTurn(Ali, $"{Owned(1, Ali)},{Owned(5, Ali)}");
        // The seat is broke at once, but its tiles leave it one after the other during the
        // following seconds.
        Tell(OpCodes.MatchStateSync, "{'partial':'1','isBroke':'1','userId':'ali','releasedTileIds':[1,5]}");
        Tell(OpCodes.MatchLogEvent, "{'event':'added','addedTileIds':[1,5],'bankOffersReady':true,'messages':["
            + "{'message':'BankOfferSell*60*-1*Yazd*-1*1*a','tileId':1},{'message':'BankOfferSell*90*-1*Rasht*-1*5*b','tileId':5}]}");
        // Stops in the moment when tile 1 is free, to catch tile 5 still in Ali's hands. A release
        // of both together would fail the next line.
        Game.PlayUntil(() => !TileAt(1).HasOwner, atMost: 3);
        Assert.True(Seat(Ali).isBroke && TileAt(5).HasOwner);
        Game.Play(5);
        // The prices 60 and 90 are the first numbers of the two log messages.
        Assert.Equal([(true, 60), (true, 90)], new[] { TileAt(1), TileAt(5) }.Select(tile => (tile.IsBankOwnedForSale, tile.GetOfferPrice())));

        Tell(OpCodes.MatchStateSync, "{'partial':'1','isBroke':'1','userId':'bita'}");
        // The server reports doubled rents right away, but the game holds them back until it has
        // shown the second seat going broke, for which it gets up to 12 seconds.
        GiveTurn(Robot, "'bankRentDoubled':'1'");
        Assert.False(Match.bankRentDoubled);
        Game.PlayUntil(() => Match.bankRentDoubled, atMost: 12);
    }

    [Fact]
    public void WhoeverGoesBrokeSeesTheServersRewardAndGoesHomeWithoutLeavingWord()
    {
        Begin();
        GiveTurn(Me);
        Tell(OpCodes.MatchStateSync, "{'partial':'1','isBroke':'1','userId':'ME'}");
        // Nobody else is out, so the player is the last of four. Single also makes sure that the
        // request went out just once.
        Assert.Equal("4", Assert.Single(SentAs(OpCodes.MatchBrokeRequest))["rank"]);
        Tell(OpCodes.MatchBrokeResult, "{'success':true,'user_id':'ME','rank':4,'rewards':{'coins':17}}");
        Game.PlayUntil(() => Game.Find<YouAreBorkePanel>() is { IsOpen: true }, atMost: 6);
        // The 17 coins come from the server's result and show that no reward of the game's own
        // making takes their place.
        Assert.Equal(17, Match.TryGetLastAuthoritativeMidMatchRewards!.coins);

        Game.Wait(Match.LeaveBrokeMatchToHomeAsync);
        Game.PlayUntilHome();
        // The server knows already that the seat is broke. Leaving now may only close the match on
        // the line, once, and not report a player who left.
        Assert.Empty(SentAs(OpCodes.PlayerLeft));
        Assert.Single(Game.Line.Sent("match_leave"));
    }

    [Fact]
    public void NobodySpeaksInAnothersNameAndRubbishCostsOnlyItsOwnMessage()
    {
        Begin();
        // The tax message lacks its amount, and that is to be logged. Any other error, also from
        // the unreadable messages below, fails the test in Dispose.
        ExpectedErrors.Add("has no number");
        Tell(OpCodes.PayTax, "{'userId':'ali'}");
        foreach (var opCode in new[] { OpCodes.StartTurn, OpCodes.ActionResult, OpCodes.MatchStateSync, OpCodes.MatchLogEvent, OpCodes.PurchaseTileResult, 999 })
            Tell(opCode, "[rubbish");
        // The text claims to be from Ali, but the line says that Bita sent it. The sender on the
        // line decides, so only the second message may show.
        Tell(OpCodes.SendChatMessage, "{'userId':'ali','text':'forged'}", sender: Bita);
        Tell(OpCodes.SendChatMessage, "{'userId':'ali','text':'honest'}", sender: Ali);

        var said = GameUICache.GetOrLoadSync<GameChatPanel>()!;
        said.Open();
        Game.Play(1);
        var texts = string.Concat(said.FindAll<TextPrefab>().Select(line => line.Text));
        Assert.Contains("honest", texts);
        Assert.DoesNotContain("forged", texts);
    }
}

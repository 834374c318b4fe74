namespace Brelta.Client.Tests.Online;

public sealed class OnlineMarketTests : ScriptedMatch
{
    static TilesForSaleManager Offers => TilesForSaleManager.Instance!;

    void Offer(string seller, int tileId, int price) =>
        Tell(OpCodes.MatchLogEvent, $"{{'event':'ADDED','messages':[{{'message':'OfferSell*{price}*{PlaceOf(seller)}*Yazd*-1*{tileId}*id','logId':'id','tileId':{tileId}}}]}}");

    void Sell(string requestId, string seller, string buyer, int sellerMoney, int buyerMoney)
    {
        Tell(OpCodes.PurchaseTileResult, $"{{'success':true,'requestId':'{requestId}','tileId':1,'price':80,"
            + $"'buyerUserId':'{buyer}','buyerMoney':{buyerMoney},'sellerUserId':'{seller}','sellerMoney':{sellerMoney}}}");
        Tell(OpCodes.MatchLogEvent, "{'event':'removed','tileId':1}");
    }

    [Fact]
    public void OfTwoBuyersOneGetsTheTileAndItCanBeSoldAgain()
    {
        Begin(ownPlace: 1);
        GiveTurn(Robot, Owned(1, Ali));
        Offer(Ali, 1, 80);
        Assert.True(Offers.TryGetOffer(1, out var offer));
        Assert.Equal(Seat(Ali), offer.Seller);
        Assert.Equal(80, offer.Price);

        Game.Play(3);
        Game.Press(TileAt(1).tileUI!);
        Game.Play(1);
        Game.Press(Game.Find<TileDetailBoughtPanel>()!.forSaleBuyButton);
        Game.Play(0.1);
        Assert.Equal("80", Assert.Single(SentAs(OpCodes.PurchaseTile))["price"]);
        Sell("first", Ali, Bita, sellerMoney: 780, buyerMoney: 620);

        Assert.True(Shows("auction.this_property_has_already_been"));
        Assert.Equal(Seat(Bita), TileAt(1).owner);
        Assert.False(Offers.IsTileForSale(1));
        Assert.Equal(780, Seat(Ali).config.money);
        Assert.Equal(620, Seat(Bita).config.money);
        Assert.Equal(700, Seat(Me).config.money);
        Assert.Equal(Seat(Ali), Match.richestPlayer);

        Offer(Bita, 1, 80);
        Tell(OpCodes.PurchaseTileResult, "{'success':true,'requestId':'first','tileId':1,'price':80,'buyerUserId':'ali'}");
        Assert.Equal(Seat(Bita), TileAt(1).owner);
        Sell("second", Bita, Me, sellerMoney: 700, buyerMoney: 620);
        Assert.Equal(Seat(Me), TileAt(1).owner);
        Assert.Equal(620, Seat(Me).config.money);
        Assert.Equal(700, Seat(Bita).config.money);
    }

    [Fact]
    public void AnOfferThatWasTakenAheadIsGivenBackOnceWhenTheServerRefuses()
    {
        Begin();
        GiveTurn(Robot, Owned(1, Ali));
        Offer(Ali, 1, 80);
        Assert.True(Seat(Me).TryApplyPredictedMarketplacePlayerBuy(TileAt(1), 80));
        Assert.Equal(Seat(Me), TileAt(1).owner);
        Assert.Equal(620, Seat(Me).config.money);
        Assert.Equal(780, Seat(Ali).config.money);
        for (var times = 0; times < 2; times++)
            Tell(OpCodes.PurchaseTileResult, "{'success':false,'tileId':1,'error_key':'PRICE_MISMATCH'}");
        Assert.Equal(Seat(Ali), TileAt(1).owner);
        Assert.Equal(700, Seat(Me).config.money);
        Assert.Equal(700, Seat(Ali).config.money);
        Assert.True(Offers.IsTileForSale(1));
    }

    [Fact]
    public void AnOwnOfferNamesTheSeatAsTheServerCountsAndIsTakenBackWhenRefused()
    {
        Begin(ownPlace: 3);
        GiveTurn(Ali, Owned(1, Me));
        Seat(Me).OfferToSellTile(1, 75);
        Game.Play(0.1);
        var message = Assert.Single(SentAs(OpCodes.MatchLogAdd))["message"];
        Assert.StartsWith($"OfferSell*75*3*{TileAt(1).GetName()}*-1*1*", message);
        Assert.True(Offers.IsTileForSale(1));

        Tell(OpCodes.MatchLogAddResult, $"{{'success':false,'error_key':'BAD_PRICE','message':'{message}'}}");
        Assert.False(Offers.IsTileForSale(1));
        Assert.True(Shows("game.server_rejected_property_sale"));

        Driver.SendMatchLogAdd(" ", "id");
        Driver.SendMatchLogAdd("Trade*1*2**3*4*id", logId: null);
        Game.Play(0.1);
        Assert.Equal(["message", "requestId"], SentAs(OpCodes.MatchLogAdd).Skip(1).Single().Keys);
    }

    [Fact]
    public void AnOfferThatCanNotLeaveWhileTheSeatIsAskedBackIsNotShown()
    {
        Begin();
        GiveTurn(Ali, Owned(1, Me));
        Tell(OpCodes.AutoModeEnterResult, "{'success':true,'userId':'ME'}");
        Seat(Me).TryHandleAutoModeExitTouch();
        Seat(Me).OfferToSellTile(1, 75);
        Game.Play(0.1);
        Assert.Empty(SentAs(OpCodes.MatchLogAdd));
        Assert.False(Offers.IsTileForSale(1));
        Assert.True(Shows("game.can_t_trade_auto_mode"));
    }

    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void AnAuctionThatDoesNotComeAboutLeavesTheChoiceAndIsNotHeardOfInTheNextTurn(bool isRefused)
    {
        Begin();
        GiveTurn(Me);
        TileAt(4).LandOnTile(Seat(Me));
        Game.Play(2);
        var panel = Game.Find<TileLandUnBoughtPanel>()!;
        Game.Press(panel.auctionButton);
        Game.Play(0.5);
        Assert.False(panel.payButton.Interactable);

        if (isRefused)
        {
            Tell(OpCodes.ActionResult, $"{{'success':false,'actionOpCode':{OpCodes.AuctionStarted},'userId':'ME','error_key':'NOT_ALLOWED'}}");
            Game.Play(0.5);
            Assert.True(panel.payButton.Interactable && panel.auctionButton.Interactable);
        }

        GiveTurn(Ali);
        Game.Play(7.8);
        Assert.False(Shows("auction.server_didn_t_confirm_auction"));
    }

    [Fact]
    public void WhoeverLeadsAnAuctionStaysInItAlsoWhenOnlyTheServerKnowsOfTheLead()
    {
        Begin();
        Tell(OpCodes.AuctionStarted, "{'tileId':4,'userId':'ali'}");
        var auctions = Match.auctionManager!;
        auctions.HandleLocalBidRequested();
        LeaveAuction(0, hasGivenUp: false);
        Assert.True(Shows("auction.can_t_withdraw_from_auction"));

        // Ali was quicker.
        Tell(OpCodes.AuctionBid, "{'tileId':4,'userId':'ali','bid':10,'playerTotal':30}");
        LeaveAuction(1, hasGivenUp: true);
        Tell(OpCodes.AuctionBid, "{'tileId':4,'userId':'ME','bid':10,'playerTotal':40}");
        Tell(OpCodes.ActionResult, $"{{'success':false,'actionOpCode':{OpCodes.AuctionGiveUp},'userId':'ME','error_key':'NOT_ALLOWED'}}");
        Assert.Equal(Seat(Me).id, auctions.currentAuction!.HighBidderPlayerIndex);
        Assert.Equal(40, auctions.currentAuction.CurrentBid);

        void LeaveAuction(int requests, bool hasGivenUp)
        {
            auctions.HandleLocalGiveUpRequested();
            Game.Play(0.1);
            Assert.Equal(requests, SentAs(OpCodes.AuctionGiveUp).Count());
            Assert.Equal(hasGivenUp, auctions.currentAuction!.ParticipantOf(Seat(Me))!.GaveUp);
        }
    }

    [Fact]
    public void AnOwnBidLeadsUntilAnotherFollowsOrTheServerRefusesIt()
    {
        Begin();
        Tell(OpCodes.AuctionStarted, "{'tileId':4,'userId':'ali'}");
        var auctions = Match.auctionManager!;
        auctions.HandleLocalBidRequested();
        // Ali was quicker, and the server puts the own bid above it.
        Bid("ali", 20);
        AssertLead(isOwn: true, 20);
        Bid("ME", 30);
        AssertLead(isOwn: true, 30);
        Bid("bita", 40);
        AssertLead(isOwn: false, 40);

        auctions.HandleLocalBidRequested();
        AssertLead(isOwn: true, 50);
        Tell(OpCodes.ActionResult, $"{{'success':false,'actionOpCode':{OpCodes.AuctionBid},'userId':'ME','error_key':'INSUFFICIENT_FUNDS'}}");
        AssertLead(isOwn: false, 40);
        Assert.Equal(["20", "50"], SentAs(OpCodes.AuctionBid).Select(bid => bid["playerTotal"]));

        // Nothing leaves the device while the server plays.
        Seat(Me).isServerAutoModeActive = true;
        auctions.HandleLocalBidRequested();
        AssertLead(isOwn: false, 40);

        void Bid(string bidder, int total) =>
            Tell(OpCodes.AuctionBid, $"{{'tileId':4,'userId':'{bidder}','bid':10,'playerTotal':{total},'currentBid':{total},'highBidderUserId':'{bidder}'}}");

        void AssertLead(bool isOwn, int bid)
        {
            Assert.Equal(isOwn, Game.Find<AuctionPanel>()!.bidButton.Refused);
            Assert.Equal(bid, auctions.currentAuction!.CurrentBid);
        }
    }

    [Fact]
    public void WhoCanNotPayTheNextBidDoesNotSeemToLead()
    {
        Begin();
        Seat(Me).config.money = 25;
        Tell(OpCodes.AuctionStarted, "{'tileId':4,'userId':'ali'}");
        var auctions = Match.auctionManager!;
        auctions.HandleLocalBidRequested();
        Assert.Equal(20, auctions.currentAuction!.CurrentBid);
        Tell(OpCodes.AuctionBid, "{'tileId':4,'userId':'bita','bid':10,'playerTotal':30}");
        Game.Play(1);
        Assert.True(Game.Find<AuctionPanel>()!.bidButton.Refused);
        auctions.HandleLocalBidRequested();
        Game.Play(0.1);
        Assert.Equal(Seat(Bita).id, auctions.currentAuction.HighBidderPlayerIndex);
        Assert.Single(SentAs(OpCodes.AuctionBid));
        Assert.True(Shows("common.don_t_have_enough_money"));
    }

    [Fact]
    public void APaymentWaitsForItsOwnAnswerAndNotForever()
    {
        Begin();
        var first = Driver.SendSpendOperationAsync("send_throwing_item_coin", throwingItemId: 2);
        var second = Driver.SendSpendOperationAsync("in_match_reroll_gem", rerollIndex: 0);
        Game.Play(0.1);
        var asked = SentAs(OpCodes.SpendOperationRequest).ToList();
        Assert.Equal(["operation", "requestId", "throwingItemId"], asked[0].Keys);
        Assert.Equal("0", asked[1]["reroll_index"]);

        Tell(OpCodes.SpendOperationResult, $"{{'success':false,'request_id':'{asked[1]["requestId"]}','error_key':'WRONG_PHASE'}}");
        Assert.False(first.IsCompleted);
        Assert.Equal("WRONG_PHASE", Game.Wait(() => second).error_key);
        Assert.Equal("TIMEOUT", Game.Wait(() => first).error);
    }

    [Fact]
    public void WhileTheServerPlaysTheSeatOnlyWhatIsNotPartOfTheTurnGoesOut()
    {
        long[] tried = [OpCodes.TossDice, OpCodes.SpendOperationRequest, OpCodes.SendChatMessage, OpCodes.PayLoan, OpCodes.ReconnectAnswer, OpCodes.PlayerLeft];
        Begin();
        Tell(OpCodes.AutoModeEnterResult, "{'success':true,'serverInitiated':true,'userId':'ME'}");
        Assert.Equal(tried[1..], WhatGetsThrough());

        Driver.TrySendAutoModeExitRequest(Seat(Me));
        Game.Play(0.1);
        Assert.Single(SentAs(OpCodes.AutoModeExitRequest));
        Assert.Equal([OpCodes.SpendOperationRequest, OpCodes.SendChatMessage, OpCodes.ReconnectAnswer, OpCodes.PlayerLeft], WhatGetsThrough());

        Tell(OpCodes.AutoModeExitResult, "{'success':false,'wasInAutoMode':false,'userId':'ME'}");
        Assert.Equal(tried, WhatGetsThrough());

        long[] WhatGetsThrough()
        {
            Sent.Clear();
            foreach (var opCode in tried)
                Game.Wait(() => Driver.SendMatchState(opCode, "{}"));
            Game.Play(0.1);
            return [.. Sent.Select(message => message.OpCode)];
        }
    }
}

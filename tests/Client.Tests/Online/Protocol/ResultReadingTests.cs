/*
 * Checks how answers and opening messages of the server are read when keys, types or nesting vary.
 * Most tests write JSON with single quotes, turn it into real JSON through Json, feed it to one
 * parser and compare a short text built from the result. Gaps in such a text count, since a
 * missing value prints as nothing. The localized texts are looked up by key, so the tests hold
 * whatever the wording is.
 */
namespace Brelta.Client.Tests.Online;

public sealed class ResultReadingTests : IDisposable
{
    /// <summary>
    /// xUnit creates the class anew for every case, so each has its own host, which Dispose ends.
    /// </summary>
    readonly HeadlessHost host = new(seed: 1);

    /// <summary>
    /// Replaces every apostrophe, so the sample texts cannot contain one as a character of a value.
    /// </summary>
    static string Json(string text) => text.Replace('\'', '"');

    /// <summary>
    /// A null key means that no text is shown at all, as for a move out of turn. Key names are
    /// matched without regard to case, a known code gets its own text, and an unknown one gets the
    /// general refusal instead of the raw code. Messages that are lists or objects are passed over
    /// and must not end up on screen.
    /// </summary>
    [Theory]
    [InlineData("{'actionOpCode':'3','error_key':'not_your_turn','message':'words'}", null)]
    [InlineData("{'actionOpCode':'3','Error_Key':'NOT_ENOUGH_MONEY'}", "common.don_t_have_enough_money")]
    [InlineData("{'actionOpCode':'29','error_key':'DEBT_COMES_FIRST'}", "game.raise_money")]
    [InlineData("{'actionOpCode':'7','message':'You went bankrupt'}", "common.don_t_have_enough_money")]
    [InlineData("{'actionOpCode':'3','error':'SOME_RAW_CODE'}", "error.server_rejected")]
    [InlineData("{'actionOpCode':'3','message':[],'message_fa':{},'message_en':{'tileId':7}}", "error.server_rejected")]
    public void ARefusalIsWordedForThePlayerAndNeverShowsItsCode(string refusal, string? textKey) =>
        Assert.Equal(textKey is null ? null : LocalizationManager.Get(textKey), MatchServerErrorText.ForActionResultUi(FlatMessage.Parse(Json(refusal))));

    /// <summary>
    /// The same code needs two wordings because a reroll costs gems and a tile costs money. A debt
    /// that comes first reads the same for both.
    /// </summary>
    [Theory]
    [InlineData("INSUFFICIENT_BALANCE", "common.don_t_have_enough_gems", "common.don_t_have_enough_money")]
    [InlineData("WRONG_PHASE", "error.can_t_reroll_dice_right", "error.purchase_failed")]
    [InlineData("PRICE_MISMATCH", "error.reroll_wasn_t_registered", "common.property_s_price_has_changed")]
    [InlineData("DEBT_COMES_FIRST", "game.raise_money", "game.raise_money")]
    public void ACodeIsWordedForWhatWasToBePaid(string code, string reroll, string purchase)
    {
        var refusal = new SpendOperationMatchResult { error_key = code };
        Assert.Equal(LocalizationManager.Get(reroll), MatchServerErrorText.ForRerollSpend(refusal));
        Assert.Equal(LocalizationManager.Get(purchase), MatchServerErrorText.ForPurchaseTile(refusal));
    }

    /// <summary>
    /// The payer starts with 9 gems and 3 rerolls, and whatever the record lacks or garbles keeps
    /// that value. With 'gem':{} the 9 stays while the reroll count becomes 2; with 'reroll':'x'
    /// the gems become 4 and the 3 stays.
    /// </summary>
    [Theory]
    [InlineData("'gem':4,'ticketInventory':null", "4 3")]
    [InlineData("'gem':'4','ticketInventory':{'reroll':2}", "4 2")]
    [InlineData("'gem':{},'ticketInventory':{'reroll':2}", "9 2")]
    [InlineData("'gem':4.0,'level':null,'clan_name':[],'ticketInventory':{'reroll':'x'}", "4 3")]
    [InlineData("'gem':4,'ticketInventory':[]", "4 3")]
    public void APaymentCountsWhateverItsRecordLacks(string record, string purse)
    {
        var payer = new PlayerInfo { gem = 9, ticketInventory = new() { reroll = 3 } };
        // Three braces in a row are one literal brace next to the inserted record. The success
        // flag comes as the text '1' and must still count as true.
        var result = SpendOperationMatchResult.Parse(Json($"{{'success':'1','updated_metadata':{{{record}}}}}"), payer);
        Assert.True(result.success);
        Assert.Equal(purse, $"{result.updated_metadata?.gem} {result.updated_metadata?.ticketInventory.reroll}");
    }

    /// <summary>
    /// The news may lie at the top, under 'data' or under the name of its kind, and a single city
    /// id given as a text becomes a list of one. Where both spellings of a key occur, a 0 in
    /// 'mission_current' gives way to 'missionCurrent', here 3, while a real false in 'show_ui'
    /// stands against a true 'showUi'; the text '0' does not. A kind without content and broken
    /// JSON both give null.
    /// </summary>
    [Theory]
    [InlineData("{'data':{'ticket_granted':true,'city_id':'c1','pending_reveal_city_ids':'c7','showUi':'1'}}", "iran_tourism c1 c7 True")]
    [InlineData("{'kind':'iranTourism','iranTourism':{'cityId':'c2','revealedTickets':0},'payload':'text'}", "iran_tourism c2  False")]
    [InlineData("{'challenge_id':'q1','mission_current':0,'missionCurrent':3}", "challenge 3  False")]
    [InlineData("{'challenge_id':'q1','mission_current':'2','show_ui':false,'showUi':true}", "challenge 2  False")]
    [InlineData("{'challenge_id':'q1','mission_current':2,'show_ui':'0','showUi':'True'}", "challenge 2  True")]
    [InlineData("{'kind':'challenge'}", null)]
    [InlineData("{broken", null)]
    public void SideGameNewsIsReadInEveryShape(string message, string? expected) => Assert.Equal(expected,
        MinigameMatchFeedbackParser.TryParse(Json(message)) is { } news
            ? $"{news.kind} {news.iran_tourism?.city_id}{news.challenge?.mission_current} {news.iran_tourism?.pending_reveal_city_ids?.Single()} {news.show_ui}"
            : null);

    /// <summary>
    /// Ids are compared with regard to case, so b and B are two players. An id without a player,
    /// such as x, is skipped, and a player without a usable seat comes after the seated ones.
    /// </summary>
    [Theory]
    [InlineData("'turnOrderUserIds':['b','x','a']", "b a B")]
    [InlineData("'turn_order_user_ids':'b, a;;B'", "b a B")]
    [InlineData("'seatByUserId':{'a':2,'b':'1','B':'none'}", "b a B")]
    [InlineData("'playerCount':0", "B a b")]
    public void EveryDeviceArrivesAtTheSameOrder(string data, string expected)
    {
        var seating = AuthoritativeMatchSeating.TryParseFromJson(Json($"{{'game_data':{{{data}}}}}"));
        // Players are handed over as a, b, B. Without seating data the expected order is B, a, b,
        // the ordinal order of the ids, so it does not depend on the order in which a device got
        // to know the players.
        var players = "a b B".Split(' ').Select(id => new PlayerNetworkData { UserId = id });
        Assert.Equal(expected, string.Join(' ', AuthoritativeMatchSeating.OrderPlayers(players, seating).Select(player => player.UserId)));
    }

    [Fact]
    public void TheOpeningMessageMayPackAProfileIntoAText()
    {
        // The metadata here is itself JSON inside a string, and its badges and collection total
        // lie one level deeper, under progressive_rewards. Both must surface on the record. The
        // entry results name b alone, so a is not charged.
        var init = GameInitRoot.Parse("""
            {"players":[{"user_id":"a","metadata":"{\"level\":4,\"progressive_rewards\":{\"badges\":{\"wins\":2},\"collections_owned_total\":\"12\"}}"}],
             "game_data":{"game_mode":"2","start_entry":{"results":[{"userId":"b"}]}}}
            """);
        var record = init.players![0].metadata!;

        Assert.Equal(4, record.level);
        Assert.Equal(2, record.badges!["wins"]);
        Assert.Equal(12, record.collections_owned_total);
        Assert.Equal(GameMode.Online2Vs2, init.Mode);
        Assert.False(init.ChargesEntryTo("a"));
        Assert.True(init.ChargesEntryTo("b"));
    }

    /// <summary>
    /// The expected text lists name, level, medal, collections and bot flag. 'yes' is not taken as
    /// true, a null total becomes 0, and a medal whose value is an object prints as nothing while
    /// the level beside it survives.
    /// </summary>
    [Theory]
    [InlineData("'bot':'1','metadata':{'level':4,'medals':{'m':2}}", "Ann 4 2 0 True")]
    [InlineData("'bot':'yes','isBot':null,'color':'red','side':{},'metadata':{'level':'4','badges':['x'],'medals':{'m':'2'},'collections_owned_total':null}", "Ann 4 2 0 False")]
    [InlineData("'avatar_url':[],'metadata':{'level':4.0,'xp':{},'ticketInventory':7,'claimedLevelRewards':{'3':'1'},'medals':{'m':{'n':1}},'collections_owned_total':'9'}", "Ann 4  9 False")]
    public void AnOddValueInAPlayersEntryCostsOnlyItself(string entry, string expected)
    {
        // The bare 7 between the two players is dropped without taking its neighbours along, hence
        // a count of 2.
        var players = GameInitRoot.Parse(Json($"{{'players':[{{'user_id':'a','display_name':'Ann',{entry}}},7,{{'user_id':'b'}}]}}")).players!;
        var record = MatchmakingEntries.GetPlayerInfoOfuser(players[0]);
        Assert.Equal(2, players.Count);
        Assert.Equal(expected, $"{record.playerName} {record.level} {record.medals?["m"]} {record.collections_owned_total} {record.bot}");
    }

    /// <summary>
    /// 'teamMoney1' wins over 'team_money_1', so blue has 2000 and not 1800. Mind the numbering:
    /// the second team money is red's, and so is entry '0' of the start wallet. A side without a
    /// value stays null.
    /// </summary>
    [Theory]
    [InlineData("{'teamMoney1':'2000','team_money_1':'1800','teamMoney2':'900'}", 2000, 900)]
    [InlineData("{'start_wallet':{'0':1500}}", null, 1500)]
    public void TeamsFindTheirStartMoneyUnderEveryKey(string data, int? blue, int? red)
    {
        var wallets = new TeamStartWallets(FlatMessage.Parse(Json(data)));
        Assert.Equal(blue, wallets.TryResolveTeamMoneyForSide(TwoVsTwoTeamSides.Blue));
        Assert.Equal(red, wallets.TryResolveTeamMoneyForSide(TwoVsTwoTeamSides.Red));
    }

    /// <summary>
    /// With all sides 0, the friends u1 and u3 get side 1 and the others side 2, which reads "2121"
    /// in list order. With "1122" the server has split the friends already, and that split must
    /// stay.
    /// </summary>
    [Theory]
    [InlineData("0000", "2121")]
    [InlineData("1122", "1122")]
    public void FriendsAreKeptTogetherOnlyWhereTheServerMadeNoTeams(string sent, string expected)
    {
        List<MatchmakingData> entries = [.. sent.Select((side, place) => new MatchmakingData { user_id = $"u{place}", side = side - '0' })];
        MatchmakingEntries.TryApplyPartyTeamPreferenceToMatchmakingEntries(entries, ["u3", "u1"]);
        Assert.Equal(expected, string.Concat(entries.Select(entry => entry.side)));
    }

    public void Dispose() => host.Dispose();
}

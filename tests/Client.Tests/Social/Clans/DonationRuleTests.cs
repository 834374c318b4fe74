/*
 * Checks how donation data is read and turned into what a player sees: the offer on a request, the
 * cooldown clock, the hub's JSON and the experience bar. The tests call these functions directly
 * with literal input. They hold no state of their own, so their order does not matter.
 */
namespace Brelta.Client.Tests.Social;

public sealed class DonationRuleTests() : ScreenFixture("Home")
{
    [Theory]
    [InlineData(true, "cancelled", 0, 0, DonationOffer.Gone)]
    [InlineData(false, null, 0, 0, DonationOffer.Donate)]
    [InlineData(false, "Open", 1, 0, DonationOffer.Waiting)]
    [InlineData(false, "Collected", 1, 0, DonationOffer.Completed)]
    [InlineData(false, "Expired", 0, 1, DonationOffer.Nothing)]
    [InlineData(true, "Open", 0, 0, DonationOffer.Cancel)]
    [InlineData(true, "Open", 0, 1, DonationOffer.Collect)]
    [InlineData(true, "Filled", 0, 0, DonationOffer.Collect)]
    [InlineData(true, "Collected", 1, 1, DonationOffer.Completed)]
    [InlineData(true, "Expired", 0, 1, DonationOffer.Collect)]
    [InlineData(true, "Expired", 0, 0, DonationOffer.Nothing)]
    public void ARequestOffersWhatItsViewerCanDo(bool isOwn, string? status, int filled, int collectable, DonationOffer offer) => Assert.Equal(offer,
        new DonationRequestDto { requesterId = "me", status = status, slotsFilled = filled, collectableAmount = collectable }.OfferTo(isOwn ? "me" : "other"));

    /// <summary>
    /// The second argument is the present in Unix seconds. 1_700_003_725_000 is an end in
    /// milliseconds, 3725 seconds ahead, hence 01:02:05. 1_700_000_059 is an end in seconds, and
    /// 3600 counts as a duration from now.
    /// </summary>
    [Theory]
    [InlineData(1_700_003_725_000, "01:02:05")]
    [InlineData(1_700_000_059, "00:59")]
    [InlineData(3600, "01:00:00")]
    [InlineData(-1, "00:00")]
    public void ACooldownIsReadInEveryForm(long told, string shown) =>
        Assert.Equal(shown, DonationCooldown.FormatRemaining(DonationCooldown.NormalizeCooldownEndsAt(told, 1_700_000_000), 1_700_000_000));

    /// <summary>
    /// Single quotes become double before parsing. In the second row two of four entries remain,
    /// and the pin goes from a to b, which has the higher createdAt.
    /// </summary>
    [Theory]
    [InlineData("{'success':'perhaps','activeRequests':[{'id':'a'},{'id':'b'}]}", "a", 1)]
    [InlineData("{'pinRequestId':'a','config':{'types':7},'activeRequests':[{'id':'a','createdAt':1},3,{'slotsTotal':{}},{'id':'b','createdAt':2}]}", "b", 2)]
    public void AFaultyHubKeepsWhatCanBeUsed(string text, string pin, int requests)
    {
        var hub = DonationReplies.ParseHub(text.Replace('\'', '"'))!;
        Assert.True(hub.success);
        Assert.Equal(pin, hub.pinRequestId);
        Assert.Equal(requests, hub.activeRequests.Count);
        Assert.Equal(0, hub.config.version);
    }

    [Fact]
    public void ANullInTheHubGivesWayToTheKeysOtherSpelling() =>
        Assert.False(DonationReplies.ParseHub("""{"canCreateRequest":null,"can_create_request":false}""")!.canCreateRequest);

    /// <summary>
    /// The way is 20 points to the end of level 3 and 10 into level 4, 30 in all. Half of that is
    /// 15, so 80 becomes 95 and the level is still 3.
    /// </summary>
    [Fact]
    public void ExperienceFillsTheOldLevelBeforeTheNew() =>
        Assert.Equal([(80, 100, 3), (95, 100, 3), (10, 150, 4)], new[] { 0, 0.5f, 1 }.Select(new XpProgress(80, 100, 3, 10, 150, 4).At));
}

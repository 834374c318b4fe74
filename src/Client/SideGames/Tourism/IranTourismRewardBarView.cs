/*
 * Fits the shared reward bar to the tour, by answering the base's questions about fill,
 * milestones, labels and keys from the tour's row. The game popup passes SetData the number of
 * achieved destinations, so a ticket that completes none moves nothing here.
 */
namespace Brelta.Client;

/// <summary>The reward bar of the Iran Tour, which fills with every complete destination.</summary>
public sealed class IranTourismRewardBarView : RewardBarView<IranTourismMinigameData, IranTourismClaimSafepointResponse>
{
    public IranTourismRewardBarView() : base(SideGame.Tourism) => (KeepsFirstShown, LocksSlots) = (true, false);

    protected override int FillPercent(IranTourismMinigameData row) => row.GetRewardBarFillPercent(Progress);

    protected override bool IsReached(IranTourismMinigameData row, int index) => row.IsSafepointMilestoneReachedForUi(index, Progress);

    protected override bool IsClaimed(IranTourismMinigameData row, IReadOnlyDictionary<string, bool>? claimed, int index) => row.IsSafepointClaimedInPayload(claimed, index);

    /// <summary>
    /// Tickets in hand rule this out whatever the base says: with 1 still waiting, the answer is
    /// false.
    /// </summary>
    protected override bool PlayingHelps(IranTourismMinigameData row) => base.PlayingHelps(row) && Data.GetIranTourismPendingTicketCount(row) == 0;

    protected override string Label(IranTourismMinigameData row, int index) => row.GetSafepointLabelOrDefault(index);

    protected override string KeyOf(IranTourismMinigameData row, int index) => row.GetSafepointRpcKey(index);

    /// <summary>
    /// One reward stands for the whole bundle: the first one listed, or a coin when the bundle
    /// lists none.
    /// </summary>
    protected override RewardDto Preview(RewardAndCosts bundle) => MilestoneRewards.EnumerateRewards(bundle).FirstOrDefault() ?? new() { item = RewardItem.Coin };

    protected override Task<ServerResult<IranTourismClaimSafepointResponse>> Claim(string id, string key, int index) =>
        Data.ClaimIranTourismSafepointRewards(id, key, index);
}

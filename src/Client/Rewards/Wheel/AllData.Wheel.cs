namespace Brelta.Client;

// The server decides a spin in two calls: one draws the slice, and one pays it when the wheel has stopped.
public sealed partial class AllData
{
    /// <summary>The slices in their order; empty when they can't be had.</summary>
    public async Task<List<RewardDto>> GetWheelRewards() =>
        await WithLoading(LoadingSource.Daily, showLoading: true, handler.GetWheelData) is { Success: true, Data: var reply } ? Loader.LoadWheel(reply) : [];

    public Task<WheelSpinRpcResponse> SpinWheelAsync(bool useRewheelTicket, IReadOnlyList<RewardDto> uiWheelSlices, bool showLoading = false) =>
        WithLoading(LoadingSource.Daily, showLoading, () => handler.SpinWheel(useRewheelTicket, uiWheelSlices));

    public Task<WheelGrantRpcResponse> GrantWheelRewardAsync(bool showLoading = false) => WithLoading(LoadingSource.Daily, showLoading, handler.GrantWheelReward);

    public void ApplyWheelSpinResult(WheelGrantRpcResponse? grant)
    {
        if ((grant?.updated_metadata ?? grant?.playerInfo) is { } record)
        {
            record.ticketInventory = grant!.ticketInventory ?? record.ticketInventory;
            PreserveMissingProgressFields(record, thisPlayer);
            TakePlayer(record);
        }
        // Else the home screen's gift button would go on promising a spin.
        if (grant is { used_daily_free_spin: true })
            dailyGifts?.MarkTaken(FreeGiftType.Wheel);
        if (grant?.inventory is not { } owned)
            return;
        TakeInventory(owned);
        Host.Run(() => RecheckCollectionCompletionAsync());
    }
}

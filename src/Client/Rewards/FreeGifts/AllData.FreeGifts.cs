namespace Brelta.Client;

// Claiming the gifts of the gift page, and the reward for linking an account.
public sealed partial class AllData
{
    const int UsualAdCoins = 100, UsualAdGems = 5;

    public int GetFreeGiftCoinAdAmount(GameValueConfig? fallbackConfig) =>
        secureFreeGiftRewards?.GetCoinAdAmount() is > 0 and { } coins ? coins : fallbackConfig?.dailyGift.value ?? UsualAdCoins;

    public int GetFreeGiftGemAdAmount(GameValueConfig? fallbackConfig) =>
        secureFreeGiftRewards?.GetGemAdAmount() is > 0 and { } gems ? gems : fallbackConfig?.adReward.value ?? UsualAdGems;

    /// <summary>Claims one of the day's gifts. Null when the server refuses or does not answer.</summary>
    public Task<SecureActionResponse?> UpdateFreeGift(FreeGiftType type, bool showLoading = true) => WithLoading(LoadingSource.Daily, showLoading, async () =>
    {
        var result = await handler.SecureClaimFreeGift(new(type.ToString()), thisPlayer);
        if (result.Success)
        {
            ApplySecureRewardPayload(result.Data);
            dailyGifts?.MarkTaken(type);
        }
        else
        {
            Log.Warning(nameof(AllData), $"Secure free gift claim failed for type={type}.");
        }
        if (ClientCoordinator.Shown<HomePanel>() is { } home)
            await home.UpdateFreeGifts();
        return result.Success ? result.Data : null;
    });

    /// <param name="provider">"telegram" or "robika".</param>
    public async Task<(bool Success, SecureActionResponse? Reply)> ClaimSocialMediaRewardAsync(string provider, bool showLoading = true)
    {
        var result = await WithLoading(LoadingSource.Daily, showLoading, () => handler.SecureClaimSocialMedia(new(provider), thisPlayer));
        if (result.Success)
            ApplySecureRewardPayload(result.Data);
        else
            TakeInventory(result.Data?.inventory);
        return (result is { Success: true, Data: not null }, result.Data);
    }

    /// <param name="linkKind">"email", "phone" or "phone_verify".</param>
    public async Task<SecureActionResponse?> ClaimAccountLinkRewardAsync(string linkKind, bool showLoading = true)
    {
        var result = await WithLoading(LoadingSource.Daily, showLoading, () => handler.ClaimAccountLinkReward(linkKind, thisPlayer));
        if (linkKind == "email" && result.Data is { success: true } or { error: "ALREADY_CLAIMED" })
            Preferences.Current.Set(StaticData.EmailRewardSettledPrefsKey, thisPlayer?.UserId ?? "");
        if (!result.Success)
            return null;
        ApplySecureRewardPayload(result.Data);
        return result.Data;
    }

    /// <summary>
    /// Claims the reward for an e-mail address that may have been tied to the account without this device: the player may
    /// never have heard of it. The server pays it only once, so each device asks until it is answered, and no more.
    /// </summary>
    public async Task<SecureActionResponse?> ClaimUnheardEmailRewardAsync() =>
        thisPlayer is not { } player || Preferences.Current.GetText(StaticData.EmailRewardSettledPrefsKey) == player.UserId
            ? null
            : await ClaimAccountLinkRewardAsync("email", showLoading: false);

    public void ApplySecureRewardPayload(SecureActionResponse? reply)
    {
        TakePlayer(reply?.updated_metadata ?? reply?.playerInfo);
        TakeInventory(reply?.inventory);
    }

    /// <summary>Redeems a gift code. Null when the server does not answer.</summary>
    public async Task<FreeGiftReward?> GetFreeGiftReward(string code, bool showLoading = true)
    {
        var result = await WithLoading(LoadingSource.Daily, showLoading, () => handler.GetFreeGiftReward(code));
        var verdict = result.Success ? Loader.LoadFreeGiftReward(result.Data) : null;
        if (verdict is { status: -1 })
            DoubtPlayer();
        return verdict;
    }
}

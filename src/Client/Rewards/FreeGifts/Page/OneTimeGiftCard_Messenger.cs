namespace Brelta.Client;

/// <summary>Opens the game's channel in a messenger, and the first time claims the gift for following it.</summary>
/// <param name="provider">The server's name for the messenger.</param>
public abstract class OneTimeGiftCard_Messenger(string provider, string picture, string title, Color tint) : OneTimeGiftCard(picture, title, note: null, tint)
{
    protected abstract string? Channel { get; }
    protected abstract GameValueConfig.RewardAndCosts Promised { get; }

    public override void Initialize(FreeGiftPopup page)
    {
        base.Initialize(page);
        Note.SetText(LocalizationManager.GetFormatted("gift.follow_note", Promised.value));
    }

    /// <summary>Goes on without the page, so that a gift that was booked is also shown.</summary>
    protected override async Task OnChosen()
    {
        if (!string.IsNullOrWhiteSpace(Channel))
            Host.OpenUrl(Channel);
        if (IsReceived)
            return;

        var data = ServiceLocator.Get<AllData>();
        var before = data.CapturePlayerEconomySnapshot();
        if (await data.ClaimSocialMediaRewardAsync(provider) is (true, { } reply))
        {
            await data.ForceGetInventory(showLoading: false);
            await RewardPopup.ShowOrPromised(reply.reward, Promised, "other", before, provider);
        }
        else
        {
            Toast.Error("gift.something_went_wrong_updating_status");
        }
        giftPopup.ClosePopup();
    }
}

public sealed class OneTimeGiftCardTelegram() : OneTimeGiftCard_Messenger("telegram", "icon-message", "gift.telegram", Look.Blue)
{
    protected override string? Channel => StackwellRuntime.Config?.TelegramChannelUrl;
    protected override GameValueConfig.RewardAndCosts Promised => ServiceLocator.Get<GameValueConfig>().telegramReward;
}

public sealed class OneTimeGiftCardRoobika() : OneTimeGiftCard_Messenger("robika", "icon-chat", "gift.robika", Look.Teal)
{
    protected override string? Channel => StackwellRuntime.Config?.RubikaChannelUrl;
    protected override GameValueConfig.RewardAndCosts Promised => ServiceLocator.Get<GameValueConfig>().robikaReward;
}

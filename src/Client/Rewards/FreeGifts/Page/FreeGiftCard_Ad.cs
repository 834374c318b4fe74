/*
 * Runs the path of an ad gift: lock the page's ad buttons, play the film, unlock them, then claim
 * the gift and show the reward. The coin and gem cards supply only the gift type, the texts, the
 * promised amount and whether a skipped film closes the page. The claim goes through
 * AllData.UpdateFreeGift, which also marks the gift as taken.
 */
namespace Brelta.Client;

/// <summary>A gift for watching a film.</summary>
public abstract class FreeGiftCard_Ad : FreeGiftCard
{
    readonly FreeGiftType type;
    readonly string titleKey, failureKey;

    protected FreeGiftCard_Ad(FreeGiftType type, string picture, string titleKey, string failureKey) : base(picture, "gift.watch", Tone.Blue, "clapper")
    {
        this.type = type;
        this.titleKey = titleKey;
        this.failureKey = failureKey;
        button.PressedAsync = WatchAndClaim;
    }

    protected static AllData Data => ServiceLocator.Get<AllData>();
    protected static GameValueConfig Values => ServiceLocator.Get<GameValueConfig>();

    /// <summary>
    /// Worked out anew at each read, so the title shows the amount known when Initialize runs, and
    /// the claim uses the one known after the film.
    /// </summary>
    protected abstract GameValueConfig.RewardAndCosts Promised { get; }

    /// <summary>Whether the page also closes when the player has left the first network's film before its end.</summary>
    protected virtual bool ClosesWhenSkipped => false;

    public override void Initialize(FreeGiftPopup page, bool isActive)
    {
        base.Initialize(page, isActive);
        Title.SetText(LocalizationManager.GetFormatted(titleKey, Promised.value));
    }

    /// <summary>Goes on without the page: whoever has watched a film gets the gift.</summary>
    async Task WatchAndClaim()
    {
        // Disables both ad buttons through the page and keeps DailyTimer from reopening it during
        // the film.
        giftPopup.IsWaitingForFilm = true;
        // Without game info no film is tried, and the end counts as Failed.
        var end = await Data.FetchGameInfo(showLoading: false) is { } info ? await Host.Own<RewardedFilm>().Watch(info.adStatus) : FilmEnd.Failed;
        giftPopup.Live()?.IsWaitingForFilm = false;

        if (end == FilmEnd.Failed)
            Toast.Error("gift.no_film");
        // A full film closes the page for either gift. A skipped one closes it for gems but leaves
        // it open for coins.
        if (end == FilmEnd.Rewarded || (end == FilmEnd.Skipped && ClosesWhenSkipped))
            ClientCoordinator.Instance?.ClosePopup<FreeGiftPopup>();
        if (end != FilmEnd.Rewarded)
            return;

        // UpdateFreeGift applies the reply to the player's data, so the balance before it must be
        // captured here.
        var before = Data.CapturePlayerEconomySnapshot();
        if (await Data.UpdateFreeGift(type) is { } reply)
            await RewardPopup.ShowOrPromised(reply.reward, Promised, "daily", before, "ads");
        else
            Toast.Error(failureKey);
    }
}

public sealed class FreeGiftCard_Coin() : FreeGiftCard_Ad(FreeGiftType.Coin_Ad, "coin", "gift.coins_for_film", "gift.couldn_t_get_coins_try")
{
    /// <summary>
    /// The server's amount wins when it is above 0; otherwise the config's dailyGift value is used,
    /// and 100 if there is no config.
    /// </summary>
    protected override GameValueConfig.RewardAndCosts Promised => new(GameValueConfig.RewardAndCostsType.Coin, Data.GetFreeGiftCoinAdAmount(Values));
}

public sealed class FreeGiftCard_Gem() : FreeGiftCard_Ad(FreeGiftType.Gem_Ad, "gem", "gift.gems_for_film", "gift.couldn_t_get_gems_try")
{
    /// <summary>
    /// Chosen like the coins, but from the config's adReward value, with 5 as the last resort.
    /// </summary>
    protected override GameValueConfig.RewardAndCosts Promised => new(GameValueConfig.RewardAndCostsType.Gem, Data.GetFreeGiftGemAdAmount(Values));

    protected override bool ClosesWhenSkipped => true;
}

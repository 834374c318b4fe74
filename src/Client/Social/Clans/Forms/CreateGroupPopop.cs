namespace Brelta.Client;

/// <summary>Founds a clan, for coins.</summary>
public sealed class CreateGroupPopop : GroupFormPopup
{
    readonly GameValueConfig.RewardAndCosts createClanPrice = ServiceLocator.Get<GameValueConfig>().createClan;

    public CreateGroupPopop() : base("clan.create_title", new PriceButton("clan.create")) => ((PriceButton)createClanButton).Price = createClanPrice.value;

    protected override bool IsReady => TextRules.IsSeen(GetName);

    bool CanPay => allData.HaveEnoughCurrency(Price_Kind.Coin, createClanPrice.value);

    protected override async Task Submit()
    {
        if (!IsReady)
            Toast.Error("clan.clan_name_can_t_be");
        else if (!CanPay)
            await StorePopup.OpenForShortage(Price_Kind.Coin);
        else
            await CreateGroup();
    }

    /// <summary>Plainly awaited: what has been paid for is shown also when the form has closed.</summary>
    async Task CreateGroup()
    {
        allData.OpenNormalLoading(LoadingSource.Other);
        var name = GetName;
        var isFounded = await allData.CreateGroup(name, GetDescription, AvatarIndex, IsPublic, CityTag);
        await RefreshPurse(forceFetch: true);
        allData.CloseNormalLoading(LoadingSource.Other);
        // Without an answer it may be there all the same. Or another clan has let the player in meanwhile, for nothing.
        var clan = await allData.RereadGroup();
        isFounded |= clan?.Name == name;
        if (!isFounded && clan is null)
        {
            var whyNot = ServerChange.IsRefused ? "clan.that_name_already_taken" : "common.connection_error_please_try_again";
            // The coins may have gone on another device.
            await (CanPay ? Toast.BanOr(whyNot, LongHold) : StorePopup.OpenForShortage(Price_Kind.Coin));
            return;
        }

        if (isFounded)
        {
            AnalyticsManager.Instance?.LogSpendForFeature("coin", createClanPrice.value, "CreateClan");
            AudioManager.Play("SpendMoney");
        }

        ClientCoordinator.Instance?.ClosePopup<AllGroupsPopup>();
        if (clan is not null)
            await ChatGroupPopup.Show(clan);
        ClosePopup();
    }
}

namespace Brelta.Client;

/// <summary>Founds a clan, for coins.</summary>
public sealed class CreateGroupPopop : GroupFormPopup
{
    readonly GameValueConfig.RewardAndCosts createClanPrice = ServiceLocator.Get<GameValueConfig>().createClan;

    public CreateGroupPopop() : base("clan.create_title", new PriceButton("clan.create")) => ((PriceButton)createClanButton).Price = createClanPrice.value;

    protected override bool IsReady => TextRules.IsSeen(GetName);

    protected override async Task Submit()
    {
        if (!IsReady)
            Toast.Error("clan.clan_name_can_t_be");
        else if (!allData.HaveEnoughCurrency(Price_Kind.Coin, createClanPrice.value))
            await StorePopup.OpenForShortage(Price_Kind.Coin);
        else
            await CreateGroup();
    }

    /// <summary>Plainly awaited: what has been paid for is shown also when the form has closed.</summary>
    async Task CreateGroup()
    {
        allData.OpenNormalLoading(LoadingSource.Other);
        var isFounded = await allData.CreateGroup(GetName, GetDescription, AvatarIndex, IsPublic, CityTag);
        await RefreshPurse(forceFetch: true);
        allData.CloseNormalLoading(LoadingSource.Other);
        if (!isFounded)
        {
            await Toast.BanOr("clan.that_name_already_taken", LongHold);
            return;
        }

        AnalyticsManager.Instance?.LogSpendForFeature("coin", createClanPrice.value, "CreateClan");
        ClientCoordinator.Instance?.ClosePopup<AllGroupsPopup>();
        if (await allData.RereadGroup() is { } clan)
            await ChatGroupPopup.Show(clan);
        AudioManager.Play("SpendMoney");
        ClosePopup();
    }
}

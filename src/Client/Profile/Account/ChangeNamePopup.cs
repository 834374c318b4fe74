namespace Brelta.Client;

/// <summary>A new name: free the first time, then for gems.</summary>
public sealed class ChangeNamePopup : Popup
{
    public readonly CustomInputField customInputField = new() { textScaleFixer = new TestScaleFixer(TextRules.MaxPlayerNameLength), FontSize = Look.Heading };
    readonly NotifMessage norifMessage = new();
    readonly TextPrefab terms = new(fontSize: 34) { Wrap = true, Align = TextAlign.Center, Color = Look.SoftInk };
    readonly Sheet sheet = new("account.rename_title", Look.Blue, "pencil") { Width = 880 };
    readonly AllData allData = ServiceLocator.Get<AllData>();
    readonly GameValueConfig.RewardAndCosts price = ServiceLocator.Get<GameValueConfig>().rename;
    string initialName = "";
    bool isFree;
    Action<string>? onComplete;

    public ChangeNamePopup()
    {
        var field = new FieldFrame(customInputField, "icon-pencil") { Height = 120 };
        field.Add(customInputField.textScaleFixer!);
        sheet.Add(terms, field, norifMessage);
        closeButton = sheet.AddCloseButton();
        Body = sheet;
        customInputField.Changed += _ => okButton?.Refused = !HasNewName;
    }

    public Button? okButton { get; private set; }

    Price_Kind Currency => (Price_Kind)price.rewardAndCostsType;
    bool HasNewName => HasChange && !customInputField.IsMasked;
    bool HasChange => GetChosenName() is var name && TextRules.IsSeen(name) && name != initialName;

    internal override bool OutlivesBreak(bool isSamePlayer) => isSamePlayer && HasChange;

    public void Initialize(PlayerInfo player, Action<string>? onComplete = null)
    {
        this.onComplete = onComplete;
        isFree = player.nameChangedCount == 0;
        terms.SetLocalizedText(isFree ? "account.rename_free" : "account.rename_paid");
        okButton?.Destroy();
        okButton = sheet.Add(isFree ? new Button("common.confirm", Tone.Green) : new PriceButton("common.confirm") { Currency = Currency, Price = price.value });
        okButton.PressedAsync = Confirm;

        // As the field would hand it back: else an old name could pass for a new one, and cost gems.
        customInputField.SetValue(player.playerName);
        initialName = GetChosenName();
        customInputField.Submitted = okButton.PressByKey;
        BeginWriting();
        okButton.Refused = !HasNewName;
        if (initialName != "")
            ClientCoordinator.Shown<HomePanel>()?.UpdateName(initialName);
    }

    /// <summary>The free change may have been made on another device.</summary>
    protected override Task CatchUp()
    {
        if (isFree && allData.thisPlayer is { nameChangedCount: > 0 } player)
        {
            var (written, isMasked) = (customInputField.Text, customInputField.IsMasked);
            Initialize(player, onComplete);
            // Put back, a mask would pass for the player's own stars.
            if (!isMasked)
                customInputField.Text = written;
            okButton!.Refused = !HasNewName;
            PressGuard.Distrust(okButton);
        }

        return Task.CompletedTask;
    }

    /// <summary>A newcomer has seen the question, and isn't asked again. Whatever else takes it away may do so behind another popup.</summary>
    public override void ClosePopup()
    {
        allData.ConsumePendingChangeNameOnReturnFromGame();
        base.ClosePopup();
    }

    /// <summary>To write at once: the first letter takes the place of the old name.</summary>
    void BeginWriting()
    {
        customInputField.Focus();
        if (!HasNewName)
            customInputField.SelectAll();
    }

    string GetChosenName() => customInputField.GetText().Trim();

    // Plain awaits: a name that the server has taken must reach the other screens, also when this one has been closed meanwhile.
    async Task Confirm()
    {
        if (!HasNewName)
        {
            norifMessage.ShowError(LocalizationManager.Get(isFree ? "account.haven_t_picked_name_yet" : "account.need_pick_name"));
            return;
        }
        if (isFree && await IsPaidByNow())
            return;
        if (!isFree && !allData.HaveEnoughCurrency(Currency, price.value))
        {
            await StorePopup.OpenForShortage(Price_Kind.Gem);
            ClosePopup();
            return;
        }

        var name = TextFilter.Clean(GetChosenName());
        okButton!.Interactable = false;
        var (isRenamed, _) = await allData.UpdateName(name);
        okButton.Live()?.Interactable = true;
        if (!isFree)
            ServiceLocator.Get<CurrencyUIHolder>().UpdateCurrency(allData.thisPlayer);
        if (!isRenamed)
        {
            Toast.Error(isFree ? "account.name_change_failed" : "account.name_change_failed_try_again");
            return;
        }
        if (!isFree)
            AnalyticsManager.Instance?.LogSpendForFeature("gem", price.value, "Rename");
        ClosePopup();
        await ApplyRenameToOpenUiAsync(name, onComplete);
    }

    /// <summary>Nobody pays for a change that was offered as free: the price is shown first.</summary>
    async Task<bool> IsPaidByNow()
    {
        if (await allData.GetThisPlayerData(forceFetch: true, showLoading: false) is not { nameChangedCount: > 0 })
            return false;
        if (!IsDestroyed)
            await CatchUp();
        return true;
    }

    static async Task ApplyRenameToOpenUiAsync(string name, Action<string>? onComplete)
    {
        ClientCoordinator.Shown<ThisPlayerProfilePopup>()?.ApplyRenameDisplay(name);
        onComplete?.Invoke(name);
        ClientCoordinator.Shown<HomePanel>()?.UpdateName(name);
        await (ClientCoordinator.Shown<HomePanel>()?.RefreshProfileAfterRenameAsync(name) ?? Task.CompletedTask);
    }
}

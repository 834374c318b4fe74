namespace Brelta.Client;

/// <summary>
/// Builds on a group of streets, and sells its buildings. It stays for the next building as long as one can be paid. While an answer is
/// awaited it can't be closed, but nobody waits long, or beyond the end of the turn or of the match.
/// </summary>
public sealed partial class TileColorSetPanel : GameUIPopup
{
    readonly Sheet sheet = new(null, Look.Grey, "crane") { Width = 900 };
    readonly Row citiesParent = new() { Gap = 20, Along = Align.Center };
    readonly RentStateView[] rentStates = [new(DevelopmentState.OneHouse), new(DevelopmentState.TwoHouse), new(DevelopmentState.Hotel)];
    readonly FigureRow nextUpgradePriceHolder = new("hammer-and-wrench", "game.build_cost");
    readonly FigureRow nextUpgradeRentHolder = new("chart-increasing", "game.rent_increase") { Pale = true };
    readonly FigureRow currentSellHolder = new("money-bag", "game.demolition_income");
    public readonly Button buildButton = new("game.build", Tone.Green, "hammer") { Grow = 1 };
    public readonly Button sellButton = new("game.sell_building", Tone.Gold) { Grow = 1 };
    readonly Row buttons;

    Group? shown;
    Timer? answer;

    /// <summary>The streets of a colour, who builds on them, and what the board permits.</summary>
    sealed record Group(
        TileColor Color, IReadOnlyList<Tile> Tiles, Player Owner, Action OnBuildHouse, Action OnBuildHotel, Action OnSell,
        bool CanBuildHouse, bool CanBuildHotel, bool CanSell);

    public TileColorSetPanel()
    {
        closeButton = sheet.AddCloseButton();
        buildButton.Pressed = () => Request(BuildRefusal, Build, sells: false);
        buildButton.Add(new TutorialTarget(TutorialTargetKeys.BuildPanelBuildButton));
        nextUpgradePriceHolder.Add(new TutorialTarget(TutorialTargetKeys.BuildPanelCost));
        nextUpgradeRentHolder.Add(new TutorialTarget(TutorialTargetKeys.BuildPanelGain));
        sellButton.Pressed = () => Request(SellRefusal, static group => group.OnSell(), sells: true);
        var ladder = new Row { Gap = 12 };
        foreach (var rung in rentStates)
            ladder.Add(rung);
        buttons = new Row { Gap = 20, Children = [sellButton, buildButton] };
        sheet.Add(citiesParent, ladder, nextUpgradePriceHolder, nextUpgradeRentHolder, currentSellHolder, buttons);
        Body = sheet;
    }

    public TileColor? Color => shown?.Color;

    internal override bool TakesPressKeys => true;

    /// <summary>They build the first house, if it can be paid. Once it was used, or while something else calls, they mean what lies behind it.</summary>
    internal override Node? KeyTarget => (isUsed || TurnCall.Stands ? null : base.KeyTarget) ?? closeButton;

    /// <summary>The server was asked and has not answered.</summary>
    public bool IsAwaitingServerAction { get; private set; }

    bool isSelling;

    /// <summary>Something was built or sold in it since it was opened.</summary>
    bool isUsed;

    public static string GetColorDisplayName(TileColor color) => LocalizationManager.Get(color switch
    {
        TileColor.Brown => "game.brown",
        TileColor.Cyan => "game.light_blue",
        TileColor.Pink => "game.pink",
        TileColor.Blue => "game.dark_blue",
        TileColor.Orange => "game.orange",
        TileColor.Green => "game.green",
        TileColor.Purple => "game.purple",
        _ => "game.colorless",
    });

    public void Show(
        TileColor color, IReadOnlyList<Tile> tiles, Player owner, Action onBuildHouse, Action onBuildHotel, Action onSell,
        bool canBuildHouse, bool canBuildHotel, bool canSell)
    {
        IsAwaitingServerAction = isUsed = false;
        Render(new Group(color, tiles, owner, onBuildHouse, onBuildHotel, onSell, canBuildHouse, canBuildHotel, canSell));
        Open();
        TutorialManager.instance?.TriggerStep(StepType.ClickOnBuild);
    }

    /// <summary>Shows the same group as it stands now.</summary>
    public void Refresh(IReadOnlyList<Tile> tiles, Player owner, bool canBuildHouse, bool canBuildHotel, bool canSell)
    {
        if (shown is { } group)
            Render(group with { Tiles = tiles, Owner = owner, CanBuildHouse = canBuildHouse, CanBuildHotel = canBuildHotel, CanSell = canSell });
    }

    [Spare]
    public void RefreshIfOpenForBankRentRule()
    {
        if (IsOpen && shown is { } group)
            Render(group);
    }

    void Request(Func<Group, string?> refusal, Action<Group> ask, bool sells)
    {
        if (IsAwaitingServerAction || !IsOpen || shown is not { } group)
            return;
        if (refusal(group) is { } reason)
        {
            ErrorHandler.Instance?.TypeError(LocalizationManager.Get(reason));
            return;
        }

        IsAwaitingServerAction = isUsed = true;
        answer?.Cancel();
        answer = After(MaxWaitSeconds, () => OnServerDevelopmentResult(success: false), ClockKind.Real);
        isSelling = sells;
        buildButton.Interactable = sellButton.Interactable = false;
        ask(group);
    }

    void Build(Group group)
    {
        if (GetNextBuildTarget(group) is not { } tile)
            OnServerDevelopmentResult(success: false);
        else if (NeedsHotel(tile))
            group.OnBuildHotel();
        else
            group.OnBuildHouse();
    }

    /// <summary>Ends the wait for the server: it was built or sold, or nothing came of it and the player may try again.</summary>
    public void OnServerDevelopmentResult(bool success)
    {
        if (!IsAwaitingServerAction)
            return;
        IsAwaitingServerAction = false;
        if (!IsOpen)
            return;
        if (success && !(isSelling ? MustSellOn(shown!) : CanBuildOn(shown!)))
        {
            CloseByItself();
            return;
        }

        Render(shown!);
        if (success)
            PressGuard.Distrust(buttons);
    }

    /// <summary>The turn or the match is over: nobody waits for an answer any longer.</summary>
    public void StopWaiting()
    {
        if (!IsAwaitingServerAction)
            return;
        IsAwaitingServerAction = false;
        CloseByItself();
    }

    /// <summary>A debt may take several houses, and there is little time.</summary>
    static bool MustSellOn(Group group) => GetSellTarget(group) is not null && group.Owner.HasToRaiseMoney;

    /// <summary>A group takes up to nine buildings. The lessons explain one.</summary>
    static bool CanBuildOn(Group group) => BuildRefusal(group) is null && !group.Owner.isTutorial;

    public override void Close()
    {
        if (!IsAwaitingServerAction)
            base.Close();
    }
}

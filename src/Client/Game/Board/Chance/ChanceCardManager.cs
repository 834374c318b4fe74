namespace Brelta.Client;

/// <summary>The chance deck of a match: draws a card for a landing, shows it, and runs what it says.</summary>
public sealed class ChanceCardManager : Node
{
    readonly ChanceDeck deck = new(Host.Random);
    bool canSpendGem;
    ChanceCardPanel? preparedPanel;

    public readonly ChanceCard chanceCard;

    /// <summary>The card of the present landing.</summary>
    public ChanceCardConfig? chanceCardConfig;

    Action? afterDraw;
    Action? redrawAction;

    public ChanceCardManager() => chanceCard = Add(new ChanceCard());

    /// <summary>All cards. A card's position is its number in messages.</summary>
    public static IReadOnlyList<ChanceCardData> Catalog => DeckData.Shipped.Cards;

    public void Initialize(bool canSpendGem)
    {
        this.canSpendGem = canSpendGem;
        chanceCard.Initialize(this);
        deck.ShuffleCards();
    }

    /// <summary>The server's card when there is one, else one of the deck; null while the server's is awaited.</summary>
    public ChanceCardConfig? GetChanceCard(Player player)
    {
        if (!player.isTutorial && player.TryGetAuthoritativeChancePreview(out var preview))
            return chanceCardConfig = preview;
        if (player.RequiresServerChancePreview)
            return null;
        return chanceCardConfig = new ChanceCardConfig(player is { isTutorial: true, isThisPlayer: true } ? GetWeightedChanceCard(player) : GetRandomChanceCard());
    }

    public ChanceCardData GetRandomChanceCard() => deck.Draw();

    /// <summary>Draws a card for the tutorial, which likes to give money.</summary>
    public ChanceCardData GetWeightedChanceCard(Player player) => deck.Draw(card => GetTutorialWeight(card, player));

    public static int GetTutorialWeight(ChanceCardData card, Player player) => card.Type switch
    {
        _ when player.IsBot => 1,
        ChanceType.GetMoney => 10,
        ChanceType.GiveMoney => 2,
        _ => 1,
    };

    /// <summary>Carries a card out without showing it.</summary>
    public static void DoChanceCard(Action? action, ChanceCardConfig? card)
    {
        if (card is not null)
            action?.Invoke();
    }

    /// <summary>Draws the board's card, which opens the panel.</summary>
    public void LandOnTile(Action? afterDrawAction, Action? redraw)
    {
        afterDraw = afterDrawAction;
        redrawAction = redraw;
        chanceCard.ActiveCard(false);
        DrawCard();
    }

    public void ShowLandChancePanel(ChanceCardConfig? config, Action? afterDrawAction, Action? redraw)
    {
        if (config is null)
            return;
        chanceCardConfig = config;
        afterDraw = afterDrawAction;
        redrawAction = redraw;
        OpenPanel("show land panel");
    }

    public void DrawCard() => OpenPanel("draw card");

    /// <summary>Opens the panel with the present card. Without a panel the card still takes effect.</summary>
    void OpenPanel(string purpose)
    {
        if (chanceCardConfig is not { } card)
            return;
        if (GetChanceCardPanel() is { } panel)
        {
            panel.LandOnTile(card, afterDraw, redrawAction);
            return;
        }

        Log.Error("ChanceCard", $"ChanceCardPanel failed to load — cannot {purpose}.");
        afterDraw?.Invoke();
    }

    /// <summary>Shows the card that replaces the one before.</summary>
    public void DrewNewCard(Action? newAction)
    {
        if (newAction is null || chanceCardConfig is not { } card)
            return;
        afterDraw = newAction;
        GetChanceCardPanel()?.ReDrawCard(card, newAction);
    }

    public ChanceCardPanel? GetChanceCardPanel()
    {
        var panel = GameUICache.GetOrLoadSync<ChanceCardPanel>();
        if (panel is not null && panel != preparedPanel)
        {
            preparedPanel = panel;
            panel.Initalize(canSpendGem);
        }

        return panel;
    }

    public void SetReDrawCurrency(int costAmount, int ticketCount) => GetChanceCardPanel()?.SetPrice(costAmount, ticketCount);

    public void SetRedrawInteractable(bool interactable) => GetChanceCardPanel()?.SetRedrawInteractable(interactable);

    public bool IsLandingChancePanelOpen => GameUICache.TryGet<ChanceCardPanel>(out var panel) && panel.IsOpen;

    public void PrepareBoardChanceCardForLanding()
    {
        DisactiveChanceCard();
        GameUICache.CloseIfOpen<ChanceCardPanel>();
    }

    public void DisactiveChanceCard() => chanceCard.ActiveCard(false);
}

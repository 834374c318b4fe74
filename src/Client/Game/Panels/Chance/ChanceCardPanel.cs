namespace Brelta.Client;

/// <summary>Shows a chance card, which may be drawn again for a ticket or gems.</summary>
public sealed class ChanceCardPanel : GameUIPopup
{
    readonly AnimationChanceCardPanel animationChanceCardPanel;
    public readonly Button okButton = new("game.take_card", Tone.Green);
    public readonly Button reDrawButton = new(null, Tone.Blue, "ticket", ButtonSize.Small);
    readonly Column buttons = new() { Gap = 20 };
    readonly Debt debt;
    Decision decision = new();

    public ChanceCardPanel()
    {
        debt = new Debt(this, okButton, () => okButton.Label.SetLocalizedText("game.take_card"));
        animationChanceCardPanel = new AnimationChanceCardPanel(debt.Verdict);
        buttons.Add(okButton, reDrawButton);
        animationChanceCardPanel.Add(new TutorialTarget(TutorialTargetKeys.ChancePanelCard));
        Body = new Column { Width = AnimationChanceCardPanel.CardWidth, Gap = 44, Children = [animationChanceCardPanel, buttons] };
    }

    internal override Debt Debt => debt;

    /// <summary>The text of the card that counts.</summary>
    public string CurrentCardDescription { get; private set; } = "";

    /// <summary>Whether cards can be drawn again at all.</summary>
    public void Initalize(bool canSpendGem) => reDrawButton.Active = canSpendGem;

    public void LandOnTile(ChanceCardConfig card, Action? afterDraw, Action? redrawAction)
    {
        decision = new Decision();
        Bind(card, afterDraw);
        reDrawButton.Pressed = () =>
        {
            if (decision.IsOpen)
                redrawAction?.Invoke();
        };
        Open();
        HideButtons();
        animationChanceCardPanel.SetupAnimation(card, ShowButtons);
    }

    /// <summary>Nobody decides about a card that lies face down.</summary>
    void HideButtons()
    {
        Host.Tweens.Kill(buttons);
        buttons.Alpha = 0;
    }

    void ShowButtons() => buttons.FadeTo(1, 0.2).OnRealTime();

    /// <summary>Another card takes the place of the one that is shown.</summary>
    public void ReDrawCard(ChanceCardConfig card, Action afterDraw)
    {
        Bind(card, afterDraw);
        HideButtons();
        animationChanceCardPanel.ReDrawAnimationSetup(card, ShowButtons);
    }

    void Bind(ChanceCardConfig card, Action? afterDraw)
    {
        CurrentCardDescription = card.description;
        SetRedrawInteractable(true);
        debt.Begin(card.ChanceType == ChanceType.GiveMoney ? GameManager.Instance?.currentPlayer : null, card.value);
        okButton.Pressed = () =>
        {
            if (!debt.TakesPress())
                return;
            decision.Take(() =>
            {
                Close();
                afterDraw?.Invoke();
            });
        };
    }

    /// <summary>Shows what another card costs: a ticket if there is one, else gems.</summary>
    public void SetPrice(int price, int ticketCount)
    {
        reDrawButton.Icon!.Picture = Host.Content.Picture(ticketCount > 0 ? "ticket" : "gem");
        reDrawButton.Label.SetText(LocalizationManager.GetFormatted(ticketCount > 0 ? "game.another_card_ticket" : "game.another_card", ticketCount > 0 ? ticketCount : price));
    }

    /// <summary>While another card is being paid for, the one on the screen may be gone already.</summary>
    public void SetRedrawInteractable(bool interactable) => reDrawButton.Interactable = okButton.Interactable = interactable;

    /// <summary>The other card is long in coming.</summary>
    public void LetCardBeTaken() => okButton.Interactable = true;

    public override void Close()
    {
        decision.Lapse();
        base.Close();
    }
}

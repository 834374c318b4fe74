using System.Diagnostics.CodeAnalysis;

namespace Brelta.Client;

// The server's chance cards. A card comes ahead of its landing, or the landing waits for it.
public partial class Player
{
    /// <summary>The tile on which it waits for the server's chance card, with which it lands again.</summary>
    public Tile? pendingChanceLandingTile;

    /// <summary>The card that lies ready. It outlasts messages that don't repeat it, until it is carried out.</summary>
    AuthoritativeChancePreview? pinnedChancePreview;

    /// <summary>The card that was last carried out in this turn, and where it was drawn. A late message may still name it.</summary>
    (int CardId, int TileId)? orchestratedChanceDedupeCard;

    /// <summary>Shows the new card, as soon as the server has named it.</summary>
    Action? pendingChanceRedrawDrawAction;

    public bool HasPendingChanceLanding => pendingChanceLandingTile is not null;

    bool HasPinnedChancePreview => pinnedChancePreview is not null;

    bool IsChancePanelOpen => isPlayablePlayer && board.chanceCardManager.IsLandingChancePanelOpen;

    bool IsAwaitingChanceCardChoice => HasPendingChanceLanding || IsChancePanelOpen;

    public void RegisterPendingChanceLanding(Tile tile)
    {
        pendingChanceLandingTile = tile;
        ClearPawnMoveReadyAfterLanding();
        SetUnCompletedAction(TryResumePendingChanceLanding);
    }

    /// <summary>The server's card for the present landing, as soon as it sent one.</summary>
    public bool TryGetAuthoritativeChancePreview([NotNullWhen(true)] out ChanceCardConfig? card) => (card = pinnedChancePreview?.ToChanceCardConfig()) is not null;

    void TakeChanceCardOf(AuthoritativeLandingPlan plan)
    {
        if (plan.ChancePreview is { } card)
            PinChancePreview(card);
        // A reroll has led past the card of the first roll.
        else if (!string.IsNullOrEmpty(plan.LandingTileType) && !AuthoritativeLandingPlan.IsChanceLandingType(plan.LandingTileType) && !IsAwaitingChanceCardChoice)
            pinnedChancePreview = null;
    }

    async Task RedrawOnServer(Action drawCardAction)
    {
        pendingChanceRedrawDrawAction = drawCardAction;
        var answer = Tickets.redraw > 0
            ? await SpendTicketOnServer(() => Data.SpendTicketForChanceRedraw(), "redraw", "ChanceReDraw")
            : await SpendGemsOnServer(chanceReDrawGemCost, price => Data.SpendGemForChanceRedraw(gemAmount: price), "ChanceReDraw");
        // An answer that is late may still bring the card.
        if (answer is not { success: true } && !MatchServerErrorText.IsSpendOperationTimeout(answer))
            GiveUpRedraw(answer);
    }

    /// <summary>No other card will come. The one on the screen stays, and can be exchanged again.</summary>
    /// <param name="answer">The server's refusal, if there was one.</param>
    public void GiveUpRedraw(SpendOperationMatchResult? answer = null)
    {
        if (pendingChanceRedrawDrawAction is null)
            return;
        pendingChanceRedrawDrawAction = null;
        FinishChanceRedrawUi();
        MatchServerErrorText.TypeSpendFailureIfNeeded(answer, LocalizationManager.Get(
            answer?.operation == PlayerSpendOperation.ChanceRedrawTicket ? "game.luck_change_ticket_wasn_t" : "game.luck_change_wasn_t_registered"));
    }

    public void ApplyChanceRedrawPreviewFromServer(AuthoritativeChancePreview? preview)
    {
        if (preview is not null)
            PinChancePreview(preview, isRedrawn: true);
    }

    void PinChancePreview(AuthoritativeChancePreview card, bool isRedrawn = false)
    {
        if (card.CardId < 0 ? string.IsNullOrEmpty(card.Type) : !isRedrawn && IsSpentCard(card))
            return;
        var isAnother = isRedrawn || card.CardId < 0 || card.CardId != pinnedChancePreview?.CardId;
        pinnedChancePreview = card;
        ClearOrchestratedChanceMoveWalkCommitted();
        TryResumePendingChanceLanding();
        if (!isAnother || pendingChanceRedrawDrawAction is not { } showCard)
            return;
        pendingChanceRedrawDrawAction = null;
        // The player may have taken the card before.
        if (IsChancePanelOpen)
            showCard();
    }

    /// <summary>Whether the card was played already. The same one on another tile is drawn anew.</summary>
    bool IsSpentCard(AuthoritativeChancePreview card) => orchestratedChanceDedupeCard is { } spent && spent.CardId == card.CardId
        && (card.TileId < 0 ? !HasPendingChanceLanding : card.TileId == spent.TileId);

    void TryResumePendingChanceLanding()
    {
        if (pendingChanceLandingTile is not { } tile || !IsMyTurn || isBroke)
            return;
        ClearPendingChanceLanding();
        tile.LandOnTile(this, skipInteractiveLandingFromTurnTimeout || serverTurnCompleteActionActive);
    }

    void ClearPendingChanceLanding() => pendingChanceLandingTile = null;

    /// <summary>Forgets the landing and the redraw that may still wait for a card.</summary>
    void ClearChanceAcceptPendingState() => (pendingChanceLandingTile, pendingChanceRedrawDrawAction) = (null, null);

    void ClearResolvedChancePreview()
    {
        pinnedChancePreview = null;
        ClearChanceAcceptPendingState();
    }

    void ClearOrchestratedChanceDedupeKey() => orchestratedChanceDedupeCard = null;

    void CloseChancePanelIfPlayable()
    {
        if (isPlayablePlayer)
            board.chanceCardManager.PrepareBoardChanceCardForLanding();
    }

    bool TrySendOrchestratedChanceAccept()
    {
        if (!ShouldSendGameplayRequestToServer)
            return false;
        if (pinnedChancePreview is not { Type: var type } card || !(type.Mentions("Move") || type.Mentions("Give") || type.Mentions("Get")))
        {
            Refuse("game.couldn_t_get_chance_card");
            return false;
        }

        return TrySetState(AuthoritativeChancePreview.ResolveAcceptOpcode(type), MatchDataJson.ChanceActionRequest(GetThisPlayerUserId, card.CardId));
    }

    /// <summary>True when the card may show ahead. While another is being paid for, nobody here knows which one counts.</summary>
    bool AcceptChanceCard() => TrySendOrchestratedChanceAccept() && CanApplyLocalGameplayPrediction && pendingChanceRedrawDrawAction is null;

    void PutChanceCardAway()
    {
        if (pinnedChancePreview is { } card)
            orchestratedChanceDedupeCard = (card.CardId, card.TileId >= 0 ? card.TileId : pawn.finalTile?.GetId() ?? NoTile);
        ClearResolvedChancePreview();
        ClearAuthoritativeLandingPlan();
        SetUnCompletedAction(null);
        CloseChancePanelIfPlayable();
        ResumeTurnTimer();
    }
}

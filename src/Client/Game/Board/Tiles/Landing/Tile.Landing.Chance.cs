/*
 * Draws a chance card for a player who lands and has it carried out. TryDrawChanceCard stores the
 * card's action as the player's uncompletedAction, which both the panel and the automated way then
 * read, so the draw must come first. Where the card must come from the server, the landing is
 * registered with the player as pending instead.
 */
using System.Diagnostics.CodeAnalysis;

namespace Brelta.Client;

public partial class Tile
{
    void LandOnChanceTile(Player player, LandOnMode mode)
    {
        if (boardManager?.chanceCardManager is not { } deck)
            return;
        deck.PrepareBoardChanceCardForLanding();
        // Without panels nothing is drawn here for such a player; the landing is only registered.
        if (player.RequiresServerChancePreview && mode is LandOnMode.AutoPlay or LandOnMode.SkipInteractivePanels)
        {
            player.RegisterPendingChanceLanding(this);
            return;
        }

        // A failed draw has already registered the landing, so there is nothing more to do.
        if (!TryDrawChanceCard(player, deck, out var card))
            return;
        // A human out of turn gets no panel, and the card is carried out directly. In mode Other
        // the card is only drawn and its action stored.
        if (mode == LandOnMode.PlayableHuman && player.IsMyTurn)
            ShowChanceCard(player, deck, card);
        else if (mode != LandOnMode.Other)
            ChanceCardManager.DoChanceCard(player.uncompletedAction, card);
    }

    /// <summary>Draws and makes the card what happens when the turn's time runs out. Online, the landing waits for the server's card.</summary>
    bool TryDrawChanceCard(Player player, ChanceCardManager deck, [NotNullWhen(true)] out ChanceCardConfig? card)
    {
        card = deck.GetChanceCard(player);
        if (card is null)
            player.RegisterPendingChanceLanding(this);
        else
            player.SetUnCompletedAction(GetChanceCardAction(card, player));
        return card is not null;
    }

    void ShowChanceCard(Player player, ChanceCardManager deck, ChanceCardConfig card)
    {
        player.ClearPawnMoveReadyAfterLanding();
        player.PrepareInteractiveLandingPanelTurnTimer();
        player.UpdateChanceReDrawPriceDisplay();
        void Redraw() => player.OnChanceReDrawClicked(() => DrawAgain(player, deck));
        if (player.RequiresServerChancePreview)
        {
            deck.ShowLandChancePanel(card, player.uncompletedAction, Redraw);
        }
        else
        {
            deck.chanceCard.ActiveCard(true);
            deck.LandOnTile(player.uncompletedAction, Redraw);
        }

        TutorialManager.instance?.TriggerStep(StepType.EnterOnChance);
    }

    void DrawAgain(Player player, ChanceCardManager deck)
    {
        if (!TryDrawChanceCard(player, deck, out _))
            return;
        player.PrepareInteractiveLandingPanelTurnTimer();
        // The draw has replaced uncompletedAction, so the panel must be handed the new one or it
        // would carry out the card before.
        deck.DrewNewCard(player.uncompletedAction);
        player.UpdateChanceReDrawPriceDisplay();
    }

    /// <summary>What carries a card out: at once for a person who plays by hand, else after the seat's usual delay.</summary>
    public static Action GetChanceCardAction(ChanceCardConfig card, Player player)
    {
        Action act = card.ChanceType switch
        {
            ChanceType.Move => () => player.MoveForChance(card.value),
            ChanceType.GiveMoney => () => player.PayForChance(card.value),
            ChanceType.GetMoney => () => player.RecieveForChance(card.value),
            _ => DoNothing,
        };
        // A card of type None skips the delay, even for a bot.
        if (card.ChanceType == ChanceType.None)
            return act;
        if (!player.isPlayablePlayer)
            return () => player.BotPlay(act);
        // Auto play is looked at when the card is drawn, not when the action runs. A GetMoney card
        // of 50 gives a person RecieveForChance(50) directly, and with auto play the same call
        // inside AutoPlay.
        return player.isAutoPlayActive ? () => player.AutoPlay(act) : act;

        static void DoNothing() { }
    }
}

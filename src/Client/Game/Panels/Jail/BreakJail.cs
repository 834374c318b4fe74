/*
 * Offers a jailed seat three ways out, by die, card or fine, and carries out the one pressed.
 * ShowBreakPanel first awaits the card facts, then stores the player, opens or closes each row and
 * shows the panel. Presses end in Use, which spends the current Decision, closes the panel and
 * only then calls the way on the stored player. RefreshForMoney judges the fine again when money
 * changes, from what ShowBreakPanel stored.
 */
namespace Brelta.Client;

/// <summary>The ways out of jail.</summary>
public sealed class BreakJail : GameUIPopup
{
    public readonly ScapeWayItem tryChanceScapeWay = new("die", "game.try_luck", "game.roll");
    public readonly ScapeWayItem useCardScapeWay = new("key", "game.escape_card", "game.use_card");
    public readonly ScapeWayItem useMoneyScapeWay = new("money-bag", "game.pay_fine", "game.pay");
    readonly Debt debt;
    Decision decision = new();
    Player? player;
    bool hasCard, takesFine;

    public BreakJail()
    {
        tryChanceScapeWay.okButton.Add(new TutorialTarget(TutorialTargetKeys.BreakJailTryChance));
        tryChanceScapeWay.SetAction(UseChance, "game.ve_already_tried_luck");
        useCardScapeWay.SetAction(UseCard, "game.don_t_have_escape_card");
        debt = new Debt(this, useMoneyScapeWay.okButton, () => useMoneyScapeWay.okButton.Label.SetLocalizedText("game.pay"));
        Body = new Sheet("game.get_out_of_jail", Look.DarkBlue, "lock-key") { Width = 860, Children = [tryChanceScapeWay, useCardScapeWay, debt.Verdict, useMoneyScapeWay] };
    }

    internal override Debt Debt => debt;

    /// <summary>Offers a jailed seat what it can do.</summary>
    public void ShowBreakPanel(Player player) => Run(async () =>
    {
        var cards = await Player.GetJailCardCount();
        hasCard = await Player.CanSpendJailCard(1);
        // The time may have run out meanwhile, and freed the seat.
        if (!player.IsMyTurn || !player.isInJail)
            return;
        // Stored only after the check above, so a request that comes too late leaves the earlier
        // player and decision in place.
        this.player = player;
        decision = new Decision();
        useCardScapeWay.Detail = LocalizationManager.FormatNumber(cards);
        useMoneyScapeWay.Detail = LocalizationManager.FormatNumber(player.moneyForBreak);
        // Online the jail turn decides: one turn before FirstJailTurnWithFine the die may be open
        // and the fine is not, and from that turn on the fine is open and the die closed. Offline
        // the fine opens once luck was tried in vain.
        takesFine = player.isOnline ? player.authoritativeJailTurn >= Player.FirstJailTurnWithFine : player.hasTriedLuckInVain;
        var hasLuck = !player.usedChanse && !(player.isOnline && takesFine);
        tryChanceScapeWay.SetActive(hasLuck);
        useCardScapeWay.SetActive(hasCard);
        // The refusal names what is missing: before the fine is allowed, the other ways come
        // first; afterwards only money can be lacking.
        useMoneyScapeWay.SetAction(UseMoney, takesFine ? "common.don_t_have_enough_money" : "game.try_other_options_first");
        // Whoever has another way out isn't asked to raise money for this one.
        debt.Begin(hasLuck || hasCard ? null : player, player.moneyForBreak);
        // Reads player, takesFine and hasCard, so it has to follow their assignments.
        RefreshForMoney();
        Open();
        TutorialManager.instance?.TriggerStep(StepType.BreakJail);
    });

    public override void RefreshForMoney()
    {
        // Online, whoever has no other way out may raise the money, or go bankrupt.
        useMoneyScapeWay.SetActive(takesFine && (player!.CanSpendMoney(player.moneyForBreak) || (player.isOnline && !hasCard)));
        base.RefreshForMoney();
    }

    void UseChance() => Use(seat => seat.BreakWithChance());

    void UseCard() => Use(seat => seat.BreakWithJailCard());

    void UseMoney()
    {
        // A press that the debt doesn't take leaves the decision unspent and the panel open.
        if (debt.TakesPress())
            Use(seat => seat.BreakWithMoney());
    }

    void Use(Action<Player> way) => decision.Take(() =>
    {
        Close();
        TutorialManager.instance?.TriggerStep(StepType.OnTryBreakJail);
        way(player!);
    });

    public override void Close()
    {
        decision.Lapse();
        base.Close();
    }
}

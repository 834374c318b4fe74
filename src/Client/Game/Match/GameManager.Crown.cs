namespace Brelta.Client;

// The crown of the richest seat or, two against two, of the richer team. It marks who leads and decides nothing.
public partial class GameManager
{
    /// <summary>A broke seat keeps the crown until its last money has flown.</summary>
    const double RichestRecalcAfterMoneyFxSeconds = 1.35;

    /// <summary>Who wears the crown. Nobody does until somebody has more than the start money.</summary>
    public Player? richestPlayer;

    Timer? richestRecalcTween;

    /// <summary>Called after every change of money. A tie never takes the crown away.</summary>
    public void CacluateRichestPlayer()
    {
        if (is2Versus2Mode)
        {
            CalculateRichestTeam();
            return;
        }

        var top = ActivePlayers.Where(seat => !seat.isBroke).MaxBy(seat => seat.config.money);
        if (top is null || (richestPlayer is null && top.config.money == top.firstMoney) || richestPlayer?.config.money >= top.config.money)
            return;
        richestPlayer = top;
        top.SetRichest(crown.Live());
    }

    /// <summary>Looks for the richest after a while. A look that is pending gives way.</summary>
    public void ScheduleRichestRecalculation(double delaySeconds)
    {
        richestRecalcTween?.Cancel();
        richestRecalcTween = After(delaySeconds, CacluateRichestPlayer, ClockKind.Real);
    }

    void CalculateRichestTeam()
    {
        var blue = GetTeamWalletAmount(TwoVsTwoTeamSides.Blue);
        var red = GetTeamWalletAmount(TwoVsTwoTeamSides.Red);
        if (blue == red)
            return;
        var side = blue > red ? TwoVsTwoTeamSides.Blue : TwoVsTwoTeamSides.Red;
        var hasLeftStart = richestPlayer is not null || Math.Max(blue, red) != GetTeamStartingMoneyReference(side);
        if (!hasLeftStart || (richestPlayer is not null && SideOf(richestPlayer) == side))
            return;
        richestPlayer = GetAnyAlivePlayerOnSide(side);
        teamMoneyFxRouter.Live()?.MoveCrownToTeam(side, crown.Live());
    }
}

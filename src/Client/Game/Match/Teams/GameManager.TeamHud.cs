namespace Brelta.Client;

// Where the money of the teams is seen: two safes in place of the amounts on the seats' cards.
public partial class GameManager
{
    /// <summary>Dresses the table for teams or for single players.</summary>
    void ConfigureModeHud()
    {
        BankHolderBootstrap.Instance?.InitializeForMode(is2Versus2Mode);
        foreach (var seat in playerList)
        {
            seat.ApplyTwoVsTwoTeamVisuals();
            seat.playerDisplay.Live()?.SetPerPlayerMoneyLabelVisible(!is2Versus2Mode);
            seat.RefreshMoneyDisplayFromConfig();
        }

        if (is2Versus2Mode)
            teamMoneyFxRouter?.initialize(SideOf(playerList[thisPlayerIndex]));
        RefreshTeamMoneyHud();
    }

    public void RefreshTeamMoneyHud()
    {
        if (is2Versus2Mode)
            teamMoneyFxRouter.Live()?.RefreshTeamMoney(GetTeamWalletAmount(TwoVsTwoTeamSides.Blue), GetTeamWalletAmount(TwoVsTwoTeamSides.Red));
    }

    public void RefreshTeammateMoneyDisplay(int localPlayerIndex)
    {
        if (is2Versus2Mode)
            GetPlayerAtIndex(GetTeammateLocalPlayerIndex(localPlayerIndex))?.RefreshMoneyDisplayFromConfig();
    }

    public void PlayTeamMoneyTransfer(int fromTeamSide, int toTeamSide, int amount) =>
        teamMoneyFxRouter.Live()?.PlayTransfer(TwoVsTwoTeamSides.Normalize(fromTeamSide), TwoVsTwoTeamSides.Normalize(toTeamSide), amount);
}

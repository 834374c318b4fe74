namespace Brelta.Client;

/// <summary>
/// Shows the money of two teams: each has a safe, and all bills fly between the safes and the bank. Where everybody plays
/// alone it has no safes and does nothing; the seats' cards show the money then.
/// </summary>
public sealed class GameMoneyFxRouter : Node
{
    const float teamFlyBillMoveDuration = 0.26f;
    const float teamFlyBillMoveDelay = 0.085f;

    BankHolderTwoVsTwoLayout? twoVsTwoLayout;
    int localTeamSide = TwoVsTwoTeamSides.Blue;
    (int Blue, int Red)? lastMoney;

    /// <summary>Whether it is known which team the person at this device plays in.</summary>
    bool teamHudInitialized;

    /// <summary>At or below this a team is warned that it is running out of money.</summary>
    public int brokeWarningThreshold = 200;

    public bool IsMoneyFxBusy => twoVsTwoLayout.Live() is { MoneyStackEffect.IsSequenceBusy: true };

    /// <summary>A new match begins: nothing is known of the teams yet.</summary>
    /// <param name="layout">Null where everybody plays alone.</param>
    public void WireRuntimeBankHud(BankHolderTwoVsTwoLayout? layout)
    {
        twoVsTwoLayout = layout;
        teamHudInitialized = false;
        lastMoney = null;
        layout?.MoneyStackEffect.SetFlyTimings(teamFlyBillMoveDuration, teamFlyBillMoveDelay);
    }

    /// <summary>Gives the team of the person at this device the left safe.</summary>
    public void initialize(int mySide)
    {
        localTeamSide = TwoVsTwoTeamSides.Normalize(mySide);
        teamHudInitialized = true;
        lastMoney = null;
        if (twoVsTwoLayout.Live() is not { } layout)
            return;
        layout.TeamLeft.Team = TwoVsTwoTeamSides.ToTeamColor(localTeamSide);
        layout.TeamRight.Team = TwoVsTwoTeamSides.ToTeamColor(Other(localTeamSide));
    }

    static int Other(int side) => TwoVsTwoTeamSides.IsRed(side) ? TwoVsTwoTeamSides.Blue : TwoVsTwoTeamSides.Red;

    public TeamMoneyFxAnchor? GetTeamAnchor(int side) =>
        TwoVsTwoTeamSides.Normalize(side) == localTeamSide ? twoVsTwoLayout.Live()?.TeamLeft : twoVsTwoLayout.Live()?.TeamRight;

    /// <summary>A team pays the bank.</summary>
    public void PlaySpend(int teamSide, int amount)
    {
        if (amount < 1 || GetTeamAnchor(teamSide) is not { } safe)
            return;
        twoVsTwoLayout!.MoneyStackEffect.PayFromProfile(safe.ProfileAnchor);
        safe.PopupScoreManager.DisplayScorePopup(-amount);
    }

    /// <summary>A team receives money.</summary>
    public void PlayReceive(int teamSide, int amount, bool fromBank)
    {
        if (amount < 1 || GetTeamAnchor(teamSide) is not { } safe)
            return;
        twoVsTwoLayout!.MoneyStackEffect.ReceiveToProfile(safe.ProfileAnchor, fromBank);
        safe.PopupScoreManager.DisplayScorePopup(amount);
    }

    /// <summary>A team pays the other one.</summary>
    public void PlayTransfer(int fromTeamSide, int toTeamSide, int amount)
    {
        if (amount < 1 || GetTeamAnchor(fromTeamSide) is not { } payer || GetTeamAnchor(toTeamSide) is not { } receiver)
            return;
        twoVsTwoLayout!.MoneyStackEffect.TransferProfileToProfile(payer.ProfileAnchor, receiver.ProfileAnchor);
        payer.PopupScoreManager.DisplayScorePopup(-amount);
        receiver.PopupScoreManager.DisplayScorePopup(amount);
    }

    /// <summary>Calls when no money moves between the teams any more: at once, or at the end of the transfer under way.</summary>
    public void WhenMoneyFxIdle(Action onIdle)
    {
        if (twoVsTwoLayout.Live() is { } layout)
            layout.MoneyStackEffect.WhenIdle(onIdle);
        else
            onIdle();
    }

    public void RefreshTeamMoney(int blueTeamMoney, int redTeamMoney)
    {
        if (!teamHudInitialized || lastMoney == (blueTeamMoney, redTeamMoney))
            return;
        lastMoney = (blueTeamMoney, redTeamMoney);
        GetTeamAnchor(TwoVsTwoTeamSides.Blue)?.ShowMoney(blueTeamMoney);
        GetTeamAnchor(TwoVsTwoTeamSides.Red)?.ShowMoney(redTeamMoney);
        RefreshBrokeWarnings(blueTeamMoney, redTeamMoney);
    }

    public void RefreshBrokeWarnings(int blueTeamMoney, int redTeamMoney)
    {
        if (!teamHudInitialized)
            return;
        GetTeamAnchor(TwoVsTwoTeamSides.Blue)?.HasBrokeWarning = IsLow(blueTeamMoney);
        GetTeamAnchor(TwoVsTwoTeamSides.Red)?.HasBrokeWarning = IsLow(redTeamMoney);
    }

    bool IsLow(int money) => money >= 0 && money <= brokeWarningThreshold;

    public void MoveCrownToTeam(int teamSide, Crown? crown)
    {
        if (GetTeamAnchor(teamSide) is { } safe)
            crown?.MoveTo(safe.CrownContainer);
    }
}

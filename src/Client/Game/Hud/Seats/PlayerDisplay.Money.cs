namespace Brelta.Client;

// The seat's money and the bills that fly when it changes. Two against two, the safes of the teams show both.
public sealed partial class PlayerDisplay
{
    readonly Counter moneyText = new() { Weight = Weight.Bold, FontSize = 46, Align = TextAlign.Center, MinFontSize = Look.Small, Grow = 1 };
    readonly Image moneyIcon = new("banknote") { Width = 58, Height = 58 };
    readonly TextPrefab teamName = new(fontSize: Look.Small) { Weight = Weight.Bold, Align = TextAlign.Center, Grow = 1, Active = false };
    readonly SeatBadge seatBadge = new() { Width = 38, Height = 38 };
    readonly MoneyPill perPlayerMoneyRoot = new() { Grow = 1 };

    /// <summary>Made with the first payment.</summary>
    MoneyStackEffect? moneyStackInstance;
    PopupScoreManager? popupScoreInstance;

    static bool IsTwoVsTwoTeamsMode => GameManager.Instance is { is2Versus2Mode: true };

    public int Money => (int)moneyText.Value;

    public void UpdateMoney(int amount) => moneyText.Value = amount;

    /// <summary>Shows or hides the money. Where it is the team's, the card names the team in its place.</summary>
    public void SetPerPlayerMoneyLabelVisible(bool visible)
    {
        moneyIcon.Active = moneyText.Active = visible;
        teamName.Active = !visible;
    }

    /// <summary>Says where this seat's bills pile up and vanish.</summary>
    public void RefreshBankMoneyAnchors(BankHolderFourPlayerLayout layout)
    {
        var bills = MoneyStack;
        bills.stackPosition = layout.StackSpot;
        bills.bankPosition = layout.BankSlot;
    }

    MoneyStackEffect MoneyStack => moneyStackInstance ??= Add(new MoneyStackEffect { Floats = true, playerProfilePosition = moneyIcon });

    PopupScoreManager Popups => popupScoreInstance ??= perPlayerMoneyRoot.Add(new PopupScoreManager { Floats = true, Place = Place.Fill(0, -48, 0, 48) });

    public void PlaySpendMoneyFx(int money)
    {
        if (IsTwoVsTwoTeamsMode)
        {
            GameManager.Instance!.teamMoneyFxRouter.Live()?.PlaySpend(playerConfig!.side, money);
            return;
        }

        MoneyStack.PayToBank();
        Popups.DisplayScorePopup(-money);
        moneyText.Beat();
        moneyIcon.Beat();
    }

    /// <param name="fromBank">Two against two, what comes from a seat is shown with the transfer between the safes.</param>
    public void PlayReceiveMoneyFx(int money, bool fromBank)
    {
        if (IsTwoVsTwoTeamsMode)
        {
            if (fromBank)
                GameManager.Instance!.teamMoneyFxRouter.Live()?.PlayReceive(playerConfig!.side, money, fromBank);
            return;
        }

        MoneyStack.ReceiveMoney(fromBank);
        Popups.DisplayScorePopup(money);
    }

    /// <summary>The amount on a ground in the seat's colour.</summary>
    sealed class MoneyPill : Row
    {
        public MoneyPill() => (Gap, Padding) = (6, new Edges(14, 4));

        public PlayerColorType Seat { get; set { field = value; Redraw(); } }

        protected override void Draw(Painter painter) =>
            painter.Fill(Area, Color.Mix(Look.Of(Seat), Color.White, 0.72f), Size.Y / 2);
    }
}

/*
 * Shows the money of both teams on two cards and sends the crown to one of them. Amounts are
 * written straight into the counters, so no money effect is ever pending here and callers that
 * wait for one go on at once.
 */
namespace Brelta.Client;

/// <summary>The safes of the two teams, with the whole money of each.</summary>
public sealed class GameMoneyFxRouter : Row
{
    readonly Safe blue = new(Tone.Blue);
    readonly Safe red = new(Tone.Red);

    public GameMoneyFxRouter()
    {
        (Gap, Along) = (24, Align.Center);
        Add(blue, red);
    }

    public bool IsMoneyFxBusy => false;

    /// <summary>
    /// Runs the callback immediately, before this call returns.
    /// </summary>
    public void WhenMoneyFxIdle(Action onIdle) => onIdle();

    /// <summary>Single players have no safes.</summary>
    public void ApplyGameMode(bool is2Versus2) => Active = is2Versus2;

    public void RefreshTeamMoney(int blueTeamMoney, int redTeamMoney)
    {
        blue.Money.Value = blueTeamMoney;
        red.Money.Value = redTeamMoney;
    }

    /// <summary>
    /// Without a crown nothing happens; a side that is not red counts as blue.
    /// </summary>
    public void MoveCrownToTeam(int teamSide, Crown? crown) => crown?.MoveTo(TwoVsTwoTeamSides.IsRed(teamSide) ? red : blue);

    sealed class Safe : Card
    {
        public Safe(Tone tone)
        {
            (Width, Height, Body, Padding) = (250, 84, tone.Body, new Edges(20, 8, 20, 8));
            Money = new Counter { Color = tone.Text, Weight = Weight.Bold, Grow = 1, Align = TextAlign.Center };
            Add(new Row { Gap = 12, Children = [new Image("money-bag") { Width = 56, Height = 56 }, Money] });
        }

        /// <summary>
        /// Exposed so that the router can write the amount into it.
        /// </summary>
        public Counter Money { get; }
    }
}

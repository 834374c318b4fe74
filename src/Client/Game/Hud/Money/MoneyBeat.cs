namespace Brelta.Client;

static class MoneyBeat
{
    const float moneyPunchScale = 0.12f;
    const double moneyPunchDuration = 0.2;

    /// <summary>Points out that an amount has changed.</summary>
    public static void Beat(this Node amount) => amount.PunchScale(moneyPunchScale, moneyPunchDuration, vibrato: 1, elasticity: 0.5f);
}

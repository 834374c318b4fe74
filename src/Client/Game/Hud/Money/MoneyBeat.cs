namespace Brelta.Client;

static class MoneyBeat
{
    /// <summary>Points out that an amount has changed.</summary>
    public static void Beat(this Node amount) => amount.PunchScale(0.12f, 0.2, vibrato: 1, elasticity: 0.5f);
}

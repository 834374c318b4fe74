using System.Numerics;

namespace Brelta.Client;

/// <summary>Plays a change of the purse in front of all screens: what is won flies into its counter, what is spent is counted down.</summary>
public sealed class CurrencyAnimator : Node
{
    const double SecondsBetweenIcons = 0.05;
    const double WaitBeforeCounting = 0.5;
    const float IconSize = 88;

    public static CurrencyAnimator? Instance => Single<CurrencyAnimator>.Current;

    protected override void OnCreated() => Single<CurrencyAnimator>.Replace(this);

    public static int IconsFor(long gain) => (int)Math.Clamp((gain + 1) / 10, 5, 15);

    public void UpdateCoins(long newAmount, long currentAmount, Pill pill) => Update(newAmount, currentAmount, pill, spendSeconds: 1, Ease.Linear);

    public void UpdateGems(long newAmount, long currentAmount, Pill pill) => Update(newAmount, currentAmount, pill, spendSeconds: 0.35, Ease.OutQuad);

    /// <summary>Plays a gain on the first top bar there is. The purse stays as it is.</summary>
    [Spare]
    public void DebugPlayAddCoins(long amount)
    {
        if (Host.Root.Find<TopBarDataElements>() is { } bar)
            UpdateCoins(bar.CoinCounterText.Value + amount, bar.CoinCounterText.Value, bar.coin);
        else
            Log.Warning(nameof(CurrencyAnimator), "DebugPlayAddCoins: no coin TextPrefab found (TopBar / coinTarget).");
    }

    /// <summary>Giving a counter a value ends its older count, so it always arrives at the newest amount.</summary>
    void Update(long newAmount, long currentAmount, Pill pill, double spendSeconds, Ease spendEase)
    {
        pill.Counter.Value = currentAmount;
        if (newAmount < currentAmount)
        {
            AudioManager.Play("SpendMoney");
            pill.Counter.CountTo(newAmount, spendSeconds).With(spendEase);
            return;
        }

        AudioManager.Play("Coin");
        var icons = IconsFor(newAmount - currentAmount);
        for (var icon = 0; icon < icons; icon++)
            After(icon * SecondsBetweenIcons, () => Fly(pill));
        pill.Counter.CountTo(newAmount, 1).With(Ease.OutCubic).After((icons - 1) * SecondsBetweenIcons + WaitBeforeCounting);
    }

    /// <summary>Out of the middle, a moment in the air, and into the counter.</summary>
    void Fly(Pill pill)
    {
        if (pill.IsDestroyed)
            return;
        var icon = Add(new Image { Picture = pill.Icon.Picture, Place = Place.Center(IconSize, IconSize) });
        var (sin, cos) = MathF.SinCos(Host.Random.Between(0, MathF.Tau));
        new Sequence(icon)
            .Add(icon.MoveTo(new Vector2(cos, sin) * Host.Random.Between(50, 120), 0.3, Ease.OutQuad))
            .Wait(Host.Random.Between(0.1f, 0.25f))
            .Add(icon.MoveTo(icon.OffsetAt(pill.Icon.ScreenRect.Center), 0.6, Ease.InQuad))
            .Then(() =>
            {
                icon.Destroy();
                Sparkle(pill);
            });
    }

    static void Sparkle(Pill pill)
    {
        if (pill.IsDestroyed)
            return;
        pill.Icon.PunchScale(0.2f, 0.2, vibrato: 2, elasticity: 0);
        if (pill.Icon.Find<Particles>() is not null)
            return;
        var sparks = pill.Icon.Add(new Particles(ParticleKind.Shine) { Count = 14, Colors = [Color.White, Look.Gold], Place = Place.Fill(-34) });
        sparks.Play().Then(sparks.Destroy);
    }
}

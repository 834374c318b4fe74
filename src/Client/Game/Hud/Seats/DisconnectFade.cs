namespace Brelta.Client;

/// <summary>Lies over the card of a seat whose player is not there at the moment.</summary>
sealed class DisconnectFade : Node
{
    const double FadeSeconds = 0.4;

    bool isShown;

    public DisconnectFade()
    {
        Floats = true;
        Alpha = 0;
        Add(new Image("icon-wifi-off") { Tint = Color.White, Place = Place.TopStart(100, 100, 48, 44) });
    }

    public void Appear() => Fade(true);

    public void Vanish() => Fade(false);

    void Fade(bool isComing)
    {
        if (isShown == isComing)
            return;
        isShown = isComing;
        Host.Tweens.Kill(this);
        this.FadeTo(isComing ? 1 : 0, FadeSeconds);
    }

    protected override void Draw(Painter painter) => painter.Fill(Area, Look.Night.Fade(0.5f), Look.CardRadius);
}

namespace Brelta.Client;

/// <summary>A frame around its node that turns red and then blinks between red and blue, with a sound, until stopped.</summary>
public sealed class AlarmEffect : EffectBase
{
    const string Sound = "Alarm";

    static readonly Color initColor = Color.Clear;

    public Color color1 = new(255, 0, 0);
    public Color color2 = new(0, 0, 255);

    /// <summary>As round as the node it surrounds.</summary>
    public float Radius { get; init; } = 24;

    public float Thickness { get; init; } = 10;

    Color Color { get; set { field = value; Redraw(); } } = initColor;

    /// <summary>Does nothing: the alarm never plays by itself.</summary>
    protected override void OnCreated() { }

    public override void PlayEffect(float delay = -1, Action? onComplete = null)
    {
        base.StopEffect();
        AudioManager.Play(Sound);
        activeTween = TurnInto(color1).After(Math.Max(0, delay)).Then(StartLoopEffect);
    }

    public void StartLoopEffect() => activeTween = TurnInto(color2).Repeat(Tween.Endless, Loop.Yoyo);

    public override void StopEffect(float delay = -1, Action? onComplete = null)
    {
        base.StopEffect();
        AudioManager.Stop(Sound);
        activeTween = TurnInto(initColor);
        onComplete?.Invoke();
    }

    Tween TurnInto(Color color) => new Tween(this, Duration, () =>
    {
        var from = Color;
        return progress => Color = Color.Mix(from, color, progress);
    }).With(easeType);

    protected override void Draw(Painter painter)
    {
        if (Color.A > 0)
            painter.Outline(Area, Color, Thickness, Radius);
    }
}

namespace Brelta.Client;

/// <summary>Celebrates a new level. It closes by itself.</summary>
public sealed class LevelupPopup : Popup
{
    const double moveDuration = 0.8;
    const float StarSize = 440;

    readonly LevelStar star = new(StarSize) { Width = StarSize, Height = StarSize };
    readonly TextPrefab level_text = new(fontSize: 170) { Weight = Weight.Bold, Color = Tone.Gold.Text, Align = TextAlign.Center, MinFontSize = 110, Place = Place.Fill(90) };
    readonly Particles confetti = new(ParticleKind.Confetti) { Floats = true, Place = Place.Fill(), Count = 60, ParticleSize = 34 };

    public LevelupPopup()
    {
        star.Add(level_text);
        var stage = new Stack { Height = 640, Children = [new Rays(Look.Gold) { Floats = true, Place = Place.Center(720, 720) }.Turning(), star] };
        Body = new Sheet("level.up", Look.Of(TileColor.Purple), "party-popper") { Width = 880, Children = [stage, confetti] };
    }

    public void SetData(int level)
    {
        level_text.SetText(LocalizationManager.FormatNumber(level));
        star.PunchScale(0.25f, 0.6, vibrato: 6).After(0.25);
        confetti.Play();
        AudioManager.Play("LevelUp");
    }

    /// <summary>A star flies to the experience bar, and the popup closes when it has arrived. Without a bar it closes at once.</summary>
    public void CloseAfterShowingTrail()
    {
        if (Parent is not { } layer || TrailTarget is not { } target)
        {
            ClosePopup();
            return;
        }
        // Beside the popup, since it stays a moment longer.
        var trailObj = layer.Add(new Image("glowing-star") { Place = Place.Center(150, 150), Scale = new(0.5f), Layer = Layer });
        var sparks = trailObj.Add(new Particles(ParticleKind.Shine) { Place = Place.Fill(-50), Count = 24, Colors = [Look.Gold, Color.White] });
        sparks.Play();
        trailObj.ScaleTo(1, 0.3, Ease.OutBack);
        trailObj.MoveTo(trailObj.OffsetAt(target.ScreenRect.Center), moveDuration, Ease.InOutQuad).Then(() =>
        {
            Host.After(0.1, trailObj.Destroy);
            ClosePopup();
        });
    }

    static Node? TrailTarget => ClientCoordinator.Shown<HomePanel>()?.Find<XPHolder>();

    /// <summary>A good moment to ask for a good rating.</summary>
    public override void OnClose()
    {
        base.OnClose();
        if (RateUsPopup.IsWanted)
            ClientCoordinator.Instance?.OpenPopup<RateUsPopup>();
    }
}

namespace Brelta.Client;

/// <summary>Celebrates a new level. It closes by itself.</summary>
public sealed class LevelupPopup : Popup
{
    const double moveDuration = 0.8;

    readonly TextPrefab level_text = new(fontSize: 180) { Weight = Weight.Bold, Color = Look.Price, Align = TextAlign.Center, LineHeight = 1.2f };

    public LevelupPopup()
    {
        var sheet = new MessageSheet("glowing-star", Tone.Blue);
        sheet.Message.SetLocalizedText("level.up");
        sheet.Add(level_text);
        Body = sheet;
    }

    public void SetData(int level)
    {
        level_text.SetText(LocalizationManager.FormatNumber(level));
        level_text.PunchScale(0.35f, 0.6, vibrato: 6).After(0.25);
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

    static Node? TrailTarget => ClientCoordinator.Instance?.IsOpenPanel<HomePanel>().Panel?.Find<XPHolder>();

    /// <summary>A good moment to ask for a good rating.</summary>
    public override void OnClose()
    {
        base.OnClose();
        if (RateUsPopup.IsWanted)
            ClientCoordinator.Instance?.OpenPopup<RateUsPopup>();
    }
}

using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// The dark between the match and a card of the tutorial. Once it is there the game stands still, and it goes on as soon
/// as the dark begins to lift. All its own motion runs in real time.
/// </summary>
public sealed class TutorialPanelAnimator : Node
{
    const float ShownAlpha = 200 / 255f;

    /// <summary>What is wholly clear would let presses through to the board.</summary>
    const float FirstAlpha = 1 / 255f;

    const double OkButtonSeconds = 0.2;
    const float SlideFrom = -200;

    public double welcomeFadeDuration = 0.15;
    public double welcomeSlideDuration = 0.25;
    public double welcomeBounceDuration = 0.2;

    bool requestedActive;
    bool isGamePausedByTutorial;
    float savedTimeScale = 1;
    Tween? fadeTween;
    Tween? welcomeSequence;

    public TutorialPanelAnimator() => (Active, Alpha) = (false, 0);

    public void SetActiveFade(bool active)
    {
        if (active == requestedActive)
            return;
        requestedActive = Blocks = active;
        fadeTween?.Kill();
        if (active)
        {
            Active = true;
            Alpha = FirstAlpha;
            fadeTween = Fade(ShownAlpha, PauseGameTime);
        }
        else
        {
            ResumeGameTime();
            fadeTween = Fade(0, () => Active = false);
        }
    }

    Tween Fade(float alpha, Action arrived) => this.FadeTo(alpha, welcomeFadeDuration, Ease.OutQuad).OnRealTime().Then(arrived);

    void PauseGameTime()
    {
        if (isGamePausedByTutorial)
            return;
        isGamePausedByTutorial = true;
        savedTimeScale = Host.Clock.Scale;
        Host.Clock.Scale = 0;
        GameManager.Instance?.currentPlayer?.PauseTurnTimer();
    }

    void ResumeGameTime()
    {
        if (!isGamePausedByTutorial)
            return;
        isGamePausedByTutorial = false;
        Host.Clock.Scale = savedTimeScale > 0 ? savedTimeScale : 1;
        GameManager.Instance?.currentPlayer?.ResumeTurnTimer();
    }

    /// <summary>The dark is gone at once.</summary>
    public void ForceCloseAndResume()
    {
        requestedActive = Blocks = false;
        fadeTween?.Kill();
        welcomeSequence?.Complete();
        Active = false;
        Alpha = 0;
        ResumeGameTime();
    }

    /// <summary>Under the full dark the first card drops in, its speaker jumps, and the button grows last.</summary>
    public void PlayWelcomeAnimation(Node contentRoot, Node characterRoot, Node okButtonRoot)
    {
        welcomeSequence?.Complete();
        Alpha = ShownAlpha;
        contentRoot.Offset = new Vector2(0, SlideFrom);
        okButtonRoot.Scale = Vector2.Zero;
        characterRoot.Scale = Vector2.One;
        welcomeSequence = new Sequence(this)
            .Add(contentRoot.MoveTo(Vector2.Zero, welcomeSlideDuration, Ease.OutQuad))
            .With(characterRoot.PunchOffset(new Vector2(0, -10), welcomeBounceDuration, vibrato: 1, elasticity: 0.6f))
            .With(characterRoot.PunchScale(0.05f, welcomeBounceDuration, vibrato: 1, elasticity: 0.6f))
            .With(okButtonRoot.ScaleTo(1, OkButtonSeconds, Ease.OutBack))
            .OnRealTime();
    }

    // A match can be left while a card is up, and the next one must not stand still.
    protected override void OnDestroyed() => ResumeGameTime();

    protected override void Draw(Painter painter) => painter.Fill(Area, Look.DeepNight);
}

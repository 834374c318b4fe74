/*
 * Plays one of two scenes for the outcome of a match. Celebrate and Console both go through
 * Present, which picks the icon and lets it pop up at once, and then start their own effects half
 * a second later on the real clock. Trumpets and icons each sit in a common node that starts at
 * scale zero, so one motion brings up the whole group. The sparks hang in a node of their own,
 * which is not a child of the stage.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>Shows in one glance how the match ended: a cup between trumpets in a rain of paper, or a cloud and trumpets that hang their heads.</summary>
public sealed class OutcomeStage : Node
{
    const double EffectsDelay = 0.5;
    const double durationWin = 0.3;
    const double durationLose = 0.25;
    const double TrumpetStep = 0.2;

    /// <summary>How the trumpets swing before they hang still, in degrees.</summary>
    static readonly float[] droops = [90, 130, 155, 110, 140, 125, 130];

    readonly SunRays rays = new();
    readonly Image winIcon = new LocalizedUiImage(LocalizationManager.UiGameOverWinnerKey) { Place = Place.Center(310, 310), Active = false };
    readonly Image loseIcon = new LocalizedUiImage(LocalizationManager.UiGameOverLoserKey) { Place = Place.Center(300, 300), Active = false };
    readonly Node leftTrumpet = Trumpet(-270, mirrored: true);
    readonly Node rightTrumpet = Trumpet(270, mirrored: false);
    readonly Node trumpets;
    readonly Node icons;

    readonly Particles particlehappyLeft = Burst(0.16f);
    readonly Particles particlehappyRight = Burst(0.84f);
    readonly Particles particlehappyLeftTwo = new(ParticleKind.Confetti) { Count = 90, ParticleSize = 40 };
    readonly Particles particlehappyRightTwo = new(ParticleKind.Shine) { Place = Place.TopCenter(760, 460), Count = 26, ParticleSize = 70, Colors = [Color.White, Look.Gold] };
    readonly Particles particleSystemLeft = Drops(-1);
    readonly Particles particleSystemRight = Drops(1);

    public OutcomeStage()
    {
        // The trumpets point away from the middle, whichever way is read.
        Direction = Direction.LeftToRight;
        Add(rays);
        trumpets = Add(new Node { Children = [leftTrumpet, rightTrumpet], Scale = Vector2.Zero });
        icons = Add(new Node { Children = [winIcon, loseIcon], Scale = Vector2.Zero });
        // Only built here, not added: whoever shows the stage has to put this node into the tree,
        // or the confetti and the bursts have nowhere to appear.
        Sparks = new Node { Children = [particlehappyLeftTwo, particlehappyLeft, particlehappyRight, particlehappyRightTwo] };
        Add(particleSystemLeft, particleSystemRight);
    }

    /// <summary>In front of everything.</summary>
    public Node Sparks { get; }

    /// <summary>
    /// The mirroring is on the picture inside and not on the node around it, so turning the node is
    /// not affected by the flip.
    /// </summary>
    static Node Trumpet(float x, bool mirrored) => new()
    {
        Place = Place.Center(190, 190, x, 40),
        Children = [new Image("trumpet") { Scale = new Vector2(mirrored ? -1 : 1, 1) }],
    };

    /// <summary>
    /// The two callers pass 0.16 and 0.84, which lie equally far from the middle at 0.5.
    /// </summary>
    static Particles Burst(float across) => new(ParticleKind.Burst) { Place = Place.Anchored(across, 0.12f, 10, 10), Count = 46, ParticleSize = 56 };

    static Particles Drops(int side) => new(ParticleKind.Rain, "droplet") { Place = Place.Center(150, 180, side * 70, 135), Count = 9, ParticleSize = 40 };

    public void Celebrate()
    {
        Present(hasWon: true);
        After(EffectsDelay, () =>
        {
            rays.Shine();
            particlehappyRightTwo.Play();
            PlayAgain(particlehappyLeftTwo, rounds: 3);
            PlayAgain(particlehappyLeft, rounds: 3);
            PlayAgain(particlehappyRight, rounds: 3);
            AudioManager.Play("Firework");
            // Back to nothing, so that the pop below has its full way to go even if the trumpets
            // were visible before.
            trumpets.Scale = Vector2.Zero;
            var fanfare = new Sequence(trumpets).Add(trumpets.ScaleTo(1, durationWin, Ease.OutBack));
            // Five pulses of 0.3 seconds follow the pop of 0.3, so the fanfare lasts 1.8 seconds.
            // The last value must be 1, or the trumpets would stay too large or too small.
            foreach (var scale in new[] { 1.2f, 0.8f, 1.2f, 0.8f, 1 })
                fanfare.Add(trumpets.ScaleTo(scale, durationWin));
            fanfare.OnRealTime();
        }, ClockKind.Real);
    }

    /// <summary>
    /// Each round starts when the one before has ended. With rounds at 3 the calls go 3, 2, 1, and
    /// the effect plays three times.
    /// </summary>
    static void PlayAgain(Particles effect, int rounds) => effect.Play().Then(() =>
    {
        if (rounds > 1)
            PlayAgain(effect, rounds - 1);
    });

    public void Console()
    {
        Present(hasWon: false);
        leftTrumpet.Turn = rightTrumpet.Turn = 0;
        trumpets.ScaleTo(1, durationLose, Ease.OutBack).After(EffectsDelay).OnRealTime();
        // The swings start at 0.7, 0.9 and so on up to 1.9 seconds. Each takes 0.25 seconds but
        // the next comes after 0.2, so the motion runs on without a stop between them.
        foreach (var (step, angle) in droops.Index())
            After(EffectsDelay + TrumpetStep * (step + 1), () => Droop(angle), ClockKind.Real);
        // With seven angles this is 0.5 + 0.2 * 7 = 1.9 seconds, the moment of the last swing. It
        // follows the length of droops, so a longer list delays the drops as well.
        After(EffectsDelay + TrumpetStep * droops.Length, () =>
        {
            particleSystemLeft.Play();
            particleSystemRight.Play();
        }, ClockKind.Real);
    }

    /// <summary>
    /// Opposite signs let the two trumpets swing as mirror images of each other.
    /// </summary>
    void Droop(float angle)
    {
        leftTrumpet.TurnTo(-angle, durationLose).OnRealTime();
        rightTrumpet.TurnTo(angle, durationLose).OnRealTime();
    }

    void Present(bool hasWon)
    {
        winIcon.Active = hasWon;
        loseIcon.Active = !hasWon;
        icons.ScaleTo(1, durationWin, Ease.OutBack).OnRealTime();
    }
}

/*
 * Animates a thrown picture in flight and on landing. ThrowingItem moves the whole across the
 * table and calls Fly for the tumbling at the same time, then Land once it arrives; Land picks the
 * ending from the config. ThrowingItem destroys the whole 3 seconds after landing, so an ending
 * has to be over by then; the longest, Splat, fades out at 2 + 0.7 = 2.7 seconds.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The picture of a thing to throw, and what it does on its way and where it lands.</summary>
sealed class ThrownThing : Node
{
    const float Bow = 150;

    readonly ThrowingItemConfig config;
    readonly Image picture;

    public ThrownThing(ThrowingItemConfig config)
    {
        this.config = config;
        picture = Add(new Image(config.sprite));
    }

    /// <summary>Tumbles in a bow, whatever way the whole takes.</summary>
    public void Fly(double seconds)
    {
        picture.JumpTo(default, Bow, seconds, Ease.Linear);
        // A full turn looks like none, so going back to 0 doesn't show, and Bounce can count its
        // own turn from upright.
        picture.TurnTo(config.landing == ThrowLanding.Float ? 0 : 360, seconds, Ease.Linear).Then(() => picture.Turn = 0);
    }

    public void Land()
    {
        switch (config.landing)
        {
            case ThrowLanding.Splat:
                Splat();
                break;
            case ThrowLanding.Bounce:
                Bounce();
                break;
            case ThrowLanding.Float:
                Float();
                break;
            case ThrowLanding.Explode:
                Explode();
                break;
        }
    }

    void Splat()
    {
        Color? yolk = config.yolk is null ? null : Color.Parse(config.yolk);
        // Goes in at index 0 to lie behind the picture.
        Insert(0, new Splash(Color.Parse(config.juice), yolk) { Place = Place.Center(Size.X * 1.7f, Size.Y * 1.7f) });
        picture.Active = yolk is null;
        picture.Scale = new Vector2(1.35f, 0.6f);
        picture.ScaleTo(1, 0.35, Ease.OutBackBy(3));
        // Moves and fades the whole node, so that splash and picture go together.
        this.MoveBy(new Vector2(0, 70), 1.6, Ease.InQuad).After(0.6);
        this.FadeTo(0, 0.7).After(2);
    }

    void Bounce()
    {
        Scatter();
        // Next(2) gives 0 or 1, which becomes -1 or 1: left or right, for both the leap and the
        // spin.
        var side = Host.Random.Next(2) * 2 - 1;
        picture.JumpTo(new Vector2(side * 260, 420), 240, 0.8, Ease.Linear);
        picture.TurnTo(side * 540, 0.8, Ease.Linear);
        picture.FadeTo(0, 0.25).After(0.55);
    }

    void Float()
    {
        Scatter();
        picture.PunchScale(0.5f, 0.7, vibrato: 6, elasticity: 0.4f);
        this.MoveBy(new Vector2(0, -110), 1.4, Ease.InOutSine).After(0.8);
        this.FadeTo(0, 0.6).After(1.6);
    }

    void Explode()
    {
        picture.Shake(new Vector2(16), 0.15, vibrato: 60);
        picture.ScaleTo(1.25f, 0.15).Then(() =>
        {
            // Swapped at the end of the swelling. An exploding thing needs becomes in its config.
            picture.Picture = Host.Content.Picture(config.becomes!);
            Scatter();
            picture.Scale = new Vector2(0.5f);
            picture.ScaleTo(2.1f, 0.3, Ease.OutBack);
            picture.FadeTo(0, 0.5).After(0.45);
        });
    }

    void Scatter()
    {
        var particles = Insert(0, new Particles(ParticleKind.Burst, config.scatter) { Count = 12, ParticleSize = 56 });
        particles.Play().Then(particles.Destroy);
    }
}

/*
 * Starts the particle effects one after another on a single page, so that one picture at a second
 * catches each at a different age: confetti at 1.0, rain at 0.8, shine at 0.6 and the bursts at
 * 0.3.
 */
namespace Brelta.Gallery;

static class EffectPages
{
    /// <summary>The four kinds of particles in the middle of their flight.</summary>
    [Page(seconds: 1)]
    static Node Particles()
    {
        var page = new Node { Children = [new Background(Background.Home)] };
        Show(ParticleKind.Confetti, Place.Fill(), delay: 0);
        Show(ParticleKind.Rain, Place.Top(900), delay: 0.2, "coin", "gem");
        Show(ParticleKind.Shine, Place.Center(500, 400), delay: 0.4);
        Show(ParticleKind.Burst, Place.Center(10, 10, y: 450), delay: 0.7, "heart", "sparkles");
        // Without names, pictures is an empty array, not null.
        Show(ParticleKind.Burst, Place.Center(10, 10, y: -350), delay: 0.7);
        return page;

        void Show(ParticleKind kind, Place place, double delay, params string[] pictures)
        {
            var particles = page.Add(new Particles(kind, pictures) { Place = place });
            Host.Current.After(delay, () => particles.Play());
        }
    }
}

/*
 * Plays effects in a headless host and moves its clock on with Play, so that a test can look at a
 * moment in between as well as at the end. Particles are watched until they are destroyed, an
 * Animator until its state settles.
 */
namespace Brelta.Engine.Tests;

public sealed class EffectTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(ParticleKind.Burst)]
    [InlineData(ParticleKind.Confetti)]
    [InlineData(ParticleKind.Rain)]
    [InlineData(ParticleKind.Shine)]
    public void ParticlesShowAndEndByThemselves(ParticleKind kind)
    {
        var particles = new Particles(kind, "coin");
        host.Root.Add(particles);
        particles.Play().Then(particles.Destroy);
        host.Play(0.8);
        Assert.False(particles.DrawnArea.IsEmpty);
        host.Play(4);
        Assert.True(particles.IsDestroyed);
        Assert.Empty(host.Lines);
    }

    [Fact]
    public void AStatePlaysToItsRest()
    {
        var lid = new Node();
        host.Root.Add(lid);
        var animator = new Animator
        {
            ["Open"] = () => lid.TurnTo(90, 1, Ease.Linear),
            ["Shake"] = () => lid.TurnTo(10, 0.5).Repeat(),
        };
        // Starts halfway through the one-second turn, so 0.25 seconds later the progress is 0.75,
        // and after another 0.5 the lid rests at 90.
        animator.Play("Open", from: 0.5);
        host.Play(0.25);
        Assert.Equal(0.75, animator.Progress, 0.01);
        Assert.False(animator.IsSettled);
        host.Play(0.5);
        Assert.True(animator.IsSettled);
        Assert.Equal(90, lid.Turn);

        animator.Play("Shake");
        host.Play(5);
        Assert.True(animator is { IsSettled: false, IsEndless: true, State: "Shake" });
        // An unknown state gives null and leaves the running one alone.
        Assert.Null(animator.Play("Missing"));
        Assert.Equal("Shake", animator.State);
    }
}

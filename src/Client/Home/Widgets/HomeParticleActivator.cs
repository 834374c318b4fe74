namespace Brelta.Client;

/// <summary>Holds the home screen's particles. They belong to the scene, and come and go with the <see cref="HomePanel"/>.</summary>
public sealed class HomeParticleActivator : Node
{
    /// <summary>Over the logo and the village's sky.</summary>
    public readonly Node homeParticles = new HomeSparkles { Active = false, Place = Place.Fill(220, 500, 220, 960) };

    public HomeParticleActivator() => Add(homeParticles);

    public static HomeParticleActivator? Instance => Single<HomeParticleActivator>.Current;

    public void ActivateHomeParticles(bool active) => homeParticles.Active = active;

    protected override void OnCreated() => Single<HomeParticleActivator>.Replace(this);
}

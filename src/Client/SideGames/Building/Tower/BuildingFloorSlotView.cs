/*
 * Holds the position, role and picture of one floor. BuildingTower creates the slots from the
 * ground up and fills them with ShowBuiltFloor, either at once when it rebuilds or after the
 * carrier has lowered the floor. The landing animation and the particles follow only in the second
 * case.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The place of one floor in the tower, empty until the floor is there.</summary>
public sealed class BuildingFloorSlotView : Node
{
    const float LandingPunchScale = 0.08f;
    const double CarrierExitDuration = 0.2;

    /// <summary>
    /// The pivot at the lower edge keeps the feet of the floor in place while the landing punch
    /// scales it.
    /// </summary>
    readonly Image floorImage = new() { Pivot = new Vector2(0.5f, 1), Active = false };

    public BuildingFloorSlotView(int floorIndex, int totalFloors)
    {
        // The roof is tested first, so a tower of a single floor is a roof and has no door.
        Role = floorIndex >= totalFloors - 1 ? SlotRole.Roof
            : floorIndex == 0 ? SlotRole.Door
            : SlotRole.Middle;
        // Each floor starts 120 above the one below; index 3 stands at 130 + 360 = 490. The taller
        // roof only adds height upwards.
        Place = Place.BottomCenter(FloorPictures.Width, FloorPictures.HeightOf(Role), y: BuildingSky.Ground + floorIndex * FloorPictures.Height);
        Add(floorImage);
    }

    public SlotRole Role { get; }

    /// <summary>Null while it is empty.</summary>
    public BuildingFloorOptionKind? Kind { get; private set; }

    public void ShowBuiltFloor(BuildingFloorOptionKind kind)
    {
        Kind = kind;
        floorImage.Picture = FloorPictures.Of(kind, Role);
        floorImage.Active = true;
    }

    public Tween PlayLandingAnimation() => floorImage.PunchScale(LandingPunchScale, CarrierExitDuration, vibrato: 5, elasticity: 0.7f);

    /// <summary>Dust at both of its feet.</summary>
    public void PlayBuildPlacedFeedback()
    {
        foreach (var side in (ReadOnlySpan<float>)[0.05f, 0.95f])
            Play(new Particles(ParticleKind.Burst, "cloud") { Count = 7, ParticleSize = 52, Place = Place.Anchored(side, 1, 130, 130) });
    }

    public void PlayRewardReachedFeedback() => Play(new Particles(ParticleKind.Burst, "star", "sparkles") { Count = 30, ParticleSize = 60, Place = Place.Center(520, 520) });

    void Play(Particles particles) => Add(particles).Play().Then(particles.Destroy);
}

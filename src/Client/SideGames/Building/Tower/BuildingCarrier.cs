/*
 * Brings a new floor down into its slot and withdraws again. BuildingTower awaits Lower, then has
 * the slot show the built floor, then awaits Return, so the carried picture gives way to the
 * slot's own while both lie in the same place. Lower has to come first, because it sets the place
 * and pivot that Return still moves and turns by. The node turns active in Lower and inactive at
 * the end of Return.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The chain and the beam that lower a floor. At home it lies exactly over the slot; in between it waits out of sight.</summary>
public sealed class BuildingCarrier : Node
{
    const double ArriveDuration = 0.28, ReleaseDuration = 0.16, ReturnDuration = 0.18;
    const float SwayAngleMin = 4, SwayAngleMax = 9, IdleOffscreenY = 1200;
    const float Slings = 96, Link = 34, ChainLength = 1500, SwingLength = 420;

    static readonly Color steel = Color.Parse("#39465E");

    readonly Image carrierFloorView = new();

    public BuildingCarrier()
    {
        Active = false;
        Layer = 1;
        Add(carrierFloorView);
    }

    /// <summary>Comes down swinging, and settles.</summary>
    public Tween Lower(BuildingFloorSlotView slot, Picture floor)
    {
        Place = slot.Place;
        // The pivot is a share of the node's height, and a negative one lies above its top edge.
        // Dividing by the height keeps it 420 units up for both sizes: -3.5 for a floor of 120,
        // about -1.56 for a roof of 270.
        Pivot = new Vector2(0.5f, -SwingLength / FloorPictures.HeightOf(slot.Role));
        carrierFloorView.Picture = floor;
        carrierFloorView.Active = true;
        Active = true;
        Offset = new Vector2(0, -IdleOffscreenY);
        Turn = -Host.Random.Between(SwayAngleMin, SwayAngleMax);
        return new Sequence(this)
            .Add(this.MoveTo(Vector2.Zero, ArriveDuration, Ease.OutQuad))
            .With(this.TurnTo(Host.Random.Between(SwayAngleMin, SwayAngleMax), 0.7 * ArriveDuration, Ease.InOutSine))
            .Add(this.TurnTo(0, ReleaseDuration, Ease.OutSine));
    }

    /// <summary>Lets go of the floor, and goes back up.</summary>
    public Tween Return()
    {
        carrierFloorView.Active = false;
        return new Sequence(this)
            .Add(this.MoveTo(new Vector2(0, -IdleOffscreenY), ReturnDuration, Ease.InQuad))
            .With(this.TurnTo(Host.Random.Between(-SwayAngleMin, SwayAngleMin), ReturnDuration, Ease.InSine))
            .Then(() => Active = false);
    }

    protected override void Draw(Painter painter)
    {
        var hook = new Vector2(Size.X / 2, -Slings);
        // Links are 38 tall but 52 apart, so the line from y - 28 to y - 54 bridges the gap and
        // ends 6 units inside the next link.
        for (var y = hook.Y - 30; y > -ChainLength; y -= 2 * Link - 16)
        {
            painter.Outline(new Rect(hook.X - 13, y - Link, 26, Link + 4), steel, 6, 13);
            painter.Line(new(hook.X, y - Link + 6), new(hook.X, y - 2 * Link + 14), Look.DarkGrey, 8);
        }

        foreach (var x in (ReadOnlySpan<float>)[50, Size.X - 50])
        {
            painter.Line(hook, new(x, -16), steel, 6);
            painter.Line(new(x, -16), new(x, Size.Y - FloorPictures.Height + 6), steel, 6);
        }

        painter.Fill(new Rect(30, -30, Size.X - 60, 20), Tone.Gold.Body, 8);
        painter.Fill(Rect.Around(hook - new Vector2(0, 10), new(64, 60)), Tone.Gold.Body, 20);
        painter.Circle(hook - new Vector2(0, 10), 12, steel);
    }

    /// <summary>
    /// The last line may end up to 54 units above ChainLength; two links (68) leave room for it.
    /// </summary>
    protected override Rect DrawnArea => new(0, -ChainLength - 2 * Link, Size.X, Size.Y + ChainLength + 2 * Link);
}

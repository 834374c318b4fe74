using System.Numerics;

namespace Brelta.Client;

/// <summary>The officer's hands come down with the cuffs, the prisoner's come up, and leave with them.</summary>
sealed class AnimationTileJailPanel : Node
{
    const float Reach = 750;
    const double MoveSeconds = 0.7;
    const double CuffedAfter = 0.9;

    static readonly Color steel = Color.Parse("#C6D2E2");

    readonly Node officerHands = new() { Place = Place.TopCenter(420, 300) };
    readonly Node prisonerHands = new() { Place = Place.BottomCenter(420, 300) };
    readonly Image officerWithCuffs = Cuffs();
    readonly Image cuffsOnPrisoner = Cuffs();
    Tween? steps;

    public AnimationTileJailPanel()
    {
        (Height, Direction, Clips) = (560, Direction.LeftToRight, true);
        officerHands.Add(Hand("raised-hand", -1, 180), Hand("raised-hand", 1, 180), officerWithCuffs);
        prisonerHands.Add(Hand("fist", -1, 0), Hand("fist", 1, 0), cuffsOnPrisoner);
        Add(officerHands, prisonerHands);
    }

    static Image Hand(string picture, int side, float turn) => new(picture) { Place = Place.Center(190, 190, side * 95), Turn = turn };

    static Image Cuffs() => new("icon-handcuffs") { Place = Place.Center(220, 220, 0, 40), Tint = steel };

    void ResetJailAnimation()
    {
        steps?.Kill();
        (cuffsOnPrisoner.Active, officerWithCuffs.Active) = (false, true);
        (officerHands.Offset, prisonerHands.Offset) = (new(0, -Reach), new(0, Reach));
    }

    public void PlayJailAnimation()
    {
        ResetJailAnimation();
        steps = new Sequence(this)
            .Add(officerHands.MoveTo(Vector2.Zero, MoveSeconds, Ease.OutBack))
            .With(prisonerHands.MoveTo(Vector2.Zero, MoveSeconds, Ease.OutBack))
            .Add(officerHands.MoveTo(new(0, -Reach), MoveSeconds, Ease.InBack))
            .With(prisonerHands.MoveTo(new(0, Reach), MoveSeconds, Ease.InBack))
            .CallAt(CuffedAfter, () => (cuffsOnPrisoner.Active, officerWithCuffs.Active) = (true, false))
            .OnRealTime();
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, new Brush(Color.Parse("#2C3E5C"), Look.DeepNight), 0);
        for (var x = 60f; x < Size.X; x += 140)
            painter.Fill(new Rect(x, 0, 26, Size.Y), new Brush(Color.Parse("#5D7190"), Color.Parse("#34465F")), 8);
    }
}

/*
 * Plays a short scene in which a pair of handcuffs changes hands. Two groups of arms each carry
 * their own cuffs, and only one pair is visible at a time, so hiding one and showing the other
 * looks like handing them over. PlayJailAnimation first puts everything back to the start through
 * ResetJailAnimation and then runs one sequence, kept in steps so that the next call can stop it.
 * The arms and cuffs are painted by the nested classes.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The officer's hands come down with the cuffs, the prisoner's come up, and leave with them.</summary>
sealed class AnimationTileJailPanel : Node
{
    /// <summary>
    /// More than the height of 560, so the hands are wholly outside at both ends of their way, and
    /// Clips hides them there.
    /// </summary>
    const float Reach = 750;
    const double MoveSeconds = 0.7;
    /// <summary>
    /// Falls shortly after the hands begin to leave at 0.7. InBack first pulls a little against its
    /// direction, so the hands are still pressed together when the cuffs change over.
    /// </summary>
    const double CuffedAfter = 0.9;

    readonly Node officerHands = new() { Place = Place.TopCenter(520, 250) };
    readonly Node prisonerHands = new() { Place = Place.BottomCenter(520, 290) };
    readonly Handcuffs officerWithCuffs = new() { Place = Place.BottomCenter(400, 70, y: -16) };
    readonly Handcuffs cuffsOnPrisoner = new() { Place = Place.TopCenter(400, 70, y: 128) };
    Tween? steps;

    public AnimationTileJailPanel()
    {
        Height = 560;
        Direction = Direction.LeftToRight;
        Clips = true;
        officerHands.Add(new Arm(-1, isOfficer: true), new Arm(1, isOfficer: true), officerWithCuffs);
        prisonerHands.Add(new Arm(-1, isOfficer: false), new Arm(1, isOfficer: false), cuffsOnPrisoner);
        Add(officerHands, prisonerHands);
    }

    void ResetJailAnimation()
    {
        // An earlier run has to stop first, or it would go on moving the hands and could swap the
        // cuffs in the middle of the new one.
        steps?.Kill();
        cuffsOnPrisoner.Active = false;
        officerWithCuffs.Active = true;
        officerHands.Offset = new(0, -Reach);
        prisonerHands.Offset = new(0, Reach);
    }

    public void PlayJailAnimation()
    {
        ResetJailAnimation();
        // Each With runs beside the Add before it: both pairs come in from 0 to 0.7 seconds and
        // leave from 0.7 to 1.4.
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

    /// <summary>A hand in its sleeve, which reaches out of the picture: a uniform from above, prison stripes from below.</summary>
    sealed class Arm : Node
    {
        const float HandSize = 180;
        const float Wrist = 164;

        readonly bool isOfficer;

        public Arm(int side, bool isOfficer)
        {
            this.isOfficer = isOfficer;
            Place = isOfficer ? Place.BottomCenter(HandSize, 420, side * 130) : Place.TopCenter(HandSize, 420, side * 130);
            // Both kinds of arm are painted with the hand on top and the sleeve below. The
            // officer's is turned upside down to reach from above, and side 1 is mirrored so that
            // the two arms make a pair.
            Scale = new Vector2(-side, isOfficer ? -1 : 1);
        }

        protected override void Draw(Painter painter)
        {
            painter.Picture(Host.Content.Picture(isOfficer ? "raised-hand" : "fist"), new Rect(0, 0, HandSize, HandSize));
            // Starts 12 above the wrist, so the sleeve overlaps the hand and leaves no gap.
            var sleeve = new Rect(22, Wrist - 12, HandSize - 44, Size.Y - Wrist);
            painter.Fill(sleeve, isOfficer ? new Brush(Look.Blue, Look.DarkBlue) : new Brush(Color.White, Look.DeepCream), 16);
            // At a height of 420 the sleeve starts at 152. The officer gets two gold bars, at 172
            // and 194, and the prisoner five stripes from 172 to 364.
            for (var y = sleeve.Y + 20; y < (isOfficer ? sleeve.Y + 60 : sleeve.Bottom - 30); y += isOfficer ? 22 : 48)
                painter.Fill(sleeve with { Y = y, Height = isOfficer ? 10 : 24 }, isOfficer ? Look.Gold : Look.Ink);
        }
    }

    /// <summary>Two bands as far apart as the wrists, and the chain between them.</summary>
    sealed class Handcuffs : Node
    {
        const float BandWidth = 140;

        static readonly Color steel = Color.Parse("#C6D2E2");

        protected override void Draw(Painter painter)
        {
            // Comes before the bands, which cover the ends of the chain. At a width of 400 the
            // links start at 134, 165, 196 and 227, each overlapping the next by 9.
            for (var x = BandWidth - 6; x < Size.X - BandWidth - 20; x += 31)
                painter.Outline(new Rect(x, Size.Y / 2 - 12, 40, 24), steel, 7, 12);
            // At a width of 400 the bands are centred on 70 and 330, which is 130 to each side of
            // the middle, just where the arms are placed.
            foreach (var x in new[] { 0, Size.X - BandWidth })
            {
                var band = new Rect(x, 12, BandWidth, Size.Y - 24);
                painter.Fill(band, Look.DeepNight, 20);
                painter.Fill(band.Grown(-3), new Brush(Color.White, Color.Mix(steel, Look.Ink, 0.3f)), 17);
                painter.Circle(band.Center, 8, Look.Ink);
            }
        }
    }
}

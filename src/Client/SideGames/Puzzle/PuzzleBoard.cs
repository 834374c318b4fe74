/*
 * Shows the pieces on a board of five by five places and animates their arrival. Show sets the
 * resting state, RevealPieceFromBottom flies one piece to its place, and
 * RevealFullPuzzleImageSequence ends with the whole picture on top. Show and the flight share the
 * set of flying indexes, so a refresh in mid-flight doesn't put a piece down early.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>The frame in which the pieces lie. A picture is the same in every language, so it is never mirrored.</summary>
public sealed class PuzzleBoard : Node
{
    /// <summary>
    /// The side comes to 5 * 192 + 2 * 24 = 1008.
    /// </summary>
    const float Cell = 192, Rim = 24, Side = PuzzlePieceSet.Columns * Cell + 2 * Rim;
    const float RevealImageScalePeak = 1.25f;
    const double RevealFlyDuration = 0.95, PopDuration = 0.32, RestAfterLanding = 0.4;
    const double DelayAfterShineBefore = 0.4, PieceWaveStagger = 0.08, PieceWaveScaleDuration = 0.18;
    const double DelayBeforeShineToComplete = 0.15, RevealImageScaleInDuration = 0.5;

    readonly Image[] placedPieceImages;
    readonly Shape[] outlines;
    readonly Image revealPuzzleImage = new() { Picture = PuzzlePieceSet.GetFillSprite(), Place = Place.Fill(Rim - 2), Radius = 8, Layer = 2, Active = false };
    readonly HashSet<int> flying = [];
    /// <summary>
    /// True only while the wave runs, so that StopTicking stops the sound just when this board has
    /// started it.
    /// </summary>
    bool isTicking;

    public PuzzleBoard()
    {
        Width = Side;
        Height = Side;
        Direction = Direction.LeftToRight;
        var places = Enumerable.Range(0, PuzzleMinigameData.UsualPieces).ToArray();
        // An image's position in this array is its piece's index, 0 to 24.
        placedPieceImages = [.. places.Select(index => Add(new Image { Place = PlaceOf(index), Active = false }))];
        outlines = [.. places.Select(index => PuzzlePieceSet.Outline(index, CornerOf(index), Cell))];
        Add(revealPuzzleImage);
    }

    public IEnumerable<int> ShownPieces => placedPieceImages.Index().Where(piece => piece.Item.Active).Select(piece => piece.Index);

    public bool ShowsWholePicture { get => revealPuzzleImage.Active; set => revealPuzzleImage.Active = value; }

    /// <summary>Row by row, every second one backwards.</summary>
    IEnumerable<Image> PieceWaveOrder => placedPieceImages.Chunk(PuzzlePieceSet.Columns).SelectMany((row, index) => index % 2 == 0 ? row : Enumerable.Reverse(row));

    /// <summary>Puts these in their places at once and takes the others away. One that is on its way arrives by itself.</summary>
    public void Show(IReadOnlySet<int> revealed)
    {
        foreach (var (index, piece) in placedPieceImages.Index().Where(piece => !flying.Contains(piece.Index)))
        {
            piece.Active = revealed.Contains(index);
            piece.Picture = piece.Active ? PuzzlePieceSet.GetSpriteForIndex(index) : null;
        }
    }

    /// <param name="start">On the screen.</param>
    public async Task RevealPieceFromBottom(int index, Vector2 start)
    {
        // An index without a place, such as -1, or a piece already in flight ends here. The range
        // is tested first, so a bad index never enters the set.
        if (placedPieceImages.ElementAtOrDefault(index) is not { } piece || !flying.Add(index))
            return;
        piece.Active = false;
        piece.Picture = PuzzlePieceSet.GetSpriteForIndex(index);
        // The flier belongs to the piece's final place and is only offset from it. Subtracting the
        // corner and half a cell puts the centre of its square on the start point, and moving the
        // offset to zero brings it home.
        var flier = Add(new Image { Picture = piece.Picture, Place = piece.Place, Layer = 1, Offset = FromScreen(start) - CornerOf(index) - new Vector2(Cell / 2) });
        _ = flier.MoveTo(Vector2.Zero, RevealFlyDuration, Ease.OutBack);
        await Seconds(RevealFlyDuration);
        flier.Destroy();
        // From here on Show decides about this piece again.
        flying.Remove(index);

        piece.Active = true;
        // Raised while it pops, so that its neighbours don't cover it as it overshoots.
        piece.Layer = 1;
        piece.Scale = Vector2.Zero;
        _ = piece.ScaleTo(1, PopDuration, Ease.OutBack).Then(() => piece.Layer = 0);
        Sparkle(new Particles(ParticleKind.Burst, "star", "sparkles") { Count = 16, Place = piece.Place });
        AudioManager.Play("Puzzle_Piece_Reveal");
        await Seconds(RestAfterLanding);
    }

    /// <summary>A shine, a wave through the pieces, and then the picture without its seams.</summary>
    public async Task RevealFullPuzzleImageSequence()
    {
        Sparkle(new Particles(ParticleKind.Shine) { Colors = [Color.White, Look.Gold], ParticleSize = 70 });
        await Seconds(DelayAfterShineBefore);
        isTicking = true;
        // The wave visits 0 to 4, then 9 down to 5, then 10 to 14, and so on. A piece starts every
        // 0.08 seconds but pulses for 0.18, so neighbouring pulses overlap.
        foreach (var piece in PieceWaveOrder.Where(piece => piece.Active))
        {
            AudioManager.Play("Ticking");
            piece.Layer = 1;
            _ = new Sequence(piece)
                .Add(piece.ScaleTo(1.2f, PieceWaveScaleDuration / 2, Ease.OutQuad))
                .Add(piece.ScaleTo(1, PieceWaveScaleDuration / 2, Ease.InQuad))
                .Then(() => piece.Layer = 0);
            await Seconds(PieceWaveStagger);
        }

        StopTicking();
        // Lets the last pulse end before the picture covers the pieces.
        await Seconds(PieceWaveScaleDuration + DelayBeforeShineToComplete);
        Sparkle(new Particles(ParticleKind.Confetti) { Count = 70 });
        AudioManager.Play("Puzzle_Image_Reveal");
        revealPuzzleImage.Active = true;
        revealPuzzleImage.Scale = Vector2.Zero;
        // Grows past full size to 1.25 in the first half of the time and settles at 1 in the
        // second.
        _ = new Sequence(revealPuzzleImage)
            .Add(revealPuzzleImage.ScaleTo(RevealImageScalePeak, RevealImageScaleInDuration / 2, Ease.OutQuad))
            .Add(revealPuzzleImage.ScaleTo(1, RevealImageScaleInDuration / 2, Ease.InOutQuad));
        await Seconds(RevealImageScaleInDuration);
    }

    void Sparkle(Particles particles)
    {
        particles.Layer = 3;
        Add(particles).Play().Then(particles.Destroy);
    }

    void StopTicking()
    {
        if (isTicking)
            AudioManager.Stop("Ticking");
        isTicking = false;
    }

    /// <summary>
    /// A board that goes away in the middle of the wave would otherwise leave the ticking on.
    /// </summary>
    protected override void OnDestroyed() => StopTicking();

    /// <summary>
    /// Index 7 is column 2, row 1, so its corner lies at 408, 216.
    /// </summary>
    static Vector2 CornerOf(int index) => new Vector2(index % PuzzlePieceSet.Columns, index / PuzzlePieceSet.Columns) * Cell + new Vector2(Rim);

    /// <summary>
    /// The image is larger than its cell by the room for knobs, scaled from the picture's units: 52
    /// * 192 / 200 = 49.92 on each side. Neighbouring images therefore overlap, and knobs land in
    /// sockets.
    /// </summary>
    static Place PlaceOf(int index)
    {
        const float Knob = PuzzlePieceSet.Knob * Cell / PuzzlePieceSet.Cell;
        var corner = CornerOf(index);
        return Place.TopStart(Cell + 2 * Knob, Cell + 2 * Knob, corner.X - Knob, corner.Y - Knob);
    }

    protected override void Draw(Painter painter)
    {
        painter.Shadow(Area.MovedBy(new(0, 10)), Look.CardRadius, 30, Look.Shadow);
        painter.Fill(Area, Tone.Gold.Body, Look.CardRadius);
        // Reaches 17 inwards, which leaves a band 7 wide around the dark field that starts 24 in.
        painter.Fill(Area.Grown(7 - Rim), Tone.Gold.Edge, 14);
        painter.Fill(Area.Grown(-Rim), Color.Mix(SideGame.Puzzle.Color, Look.DeepNight, 0.72f), 8);
        foreach (var outline in outlines)
            painter.Outline(outline, Color.White.Fade(0.1f), 3);
    }

    /// <summary>
    /// Larger than Area because the shadow falls outside it.
    /// </summary>
    protected override Rect DrawnArea => Area.Grown(44);
}

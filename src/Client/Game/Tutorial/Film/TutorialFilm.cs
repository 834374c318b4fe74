/*
 * Draws an animated board scene from a single number, the time in seconds. Setting Time clamps it,
 * picks the caption and calls Pose, which sets position and scale of the actors anew through Put.
 * Share turns a stretch of time into progress from 0 to 1, and most cues are built from it. Pose
 * must not rely on an earlier frame, since TutorialVideoPopup can jump forwards and backwards. The
 * cue times are plain numbers spread over the scenes and the Pose methods, so moving a scene means
 * moving its cues as well.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// A short film about a whole match. Every picture of it follows from <see cref="Time"/> alone, so it can be stopped and
/// entered anywhere.
/// </summary>
public sealed class TutorialFilm : Node
{
    public const double Length = 32;

    public const float FilmWidth = 840, FilmHeight = 640;
    const float BandHeight = 130;
    const float TileY = 390;
    const float PawnY = 285;
    /// <summary>
    /// Indexes into the tiles below, where 4 and 5 are the two cyan ones; pawns, coins and houses
    /// find their spots by them.
    /// </summary>
    const int Bought = 4, Neighbour = 5;

    /// <summary>
    /// Has to begin at 0 and stay in rising order, because the Time setter takes the last scene
    /// that has begun: at 13 seconds that is the rent scene.
    /// </summary>
    static readonly (double From, string Caption)[] scenes =
    [
        (0, "tutorial.film_roll"), (6, "tutorial.film_buy"), (12, "tutorial.film_rent"), (18.5, "tutorial.film_build"), (25.5, "tutorial.film_win"),
    ];

    readonly FilmTile[] tiles =
    [
        new("finish-flag", Look.Gold), new("desert", Look.Of(TileColor.Brown)), new("camel", Look.Of(TileColor.Brown)), new("question", Look.Grey),
        new("beach-umbrella", Look.Of(TileColor.Cyan)), new("umbrella", Look.Of(TileColor.Cyan)), new("lock", Look.Grey),
    ];

    readonly FilmPawn blue = new("rocket", Look.Blue), red = new("sailboat", Look.Red);
    readonly Image die = Actor("die", 150), bank = Actor("bank", 170), crown = Actor("crown", 120);
    readonly Image[] houses = [Actor("house", 84), Actor("house", 84), Actor("hotel", 104)];
    readonly Image[] coins = [.. Enumerable.Range(0, 14).Select(_ => Actor("coin", 58))];
    readonly TextPrefab caption = new(fontSize: 44) { Weight = Weight.Bold, Color = Color.White, Align = TextAlign.Center, Wrap = true, Place = Place.Fill(30, 0) };

    string? said;

    public TutorialFilm()
    {
        Direction = Direction.LeftToRight;
        Clips = true;
        foreach (var tile in tiles)
            Add(tile);
        Add(bank, die, red, blue, crown, houses[0], houses[1], houses[2]);
        foreach (var coin in coins)
            Add(coin);
        // Added last so that it covers the actors that pass behind it.
        Add(new Band { Place = Place.Bottom(BandHeight), Children = [caption] });
        // The setter poses the actors and sets the first caption; without it they would stand
        // unposed until somebody sets a time.
        Time = 0;
    }

    protected override Vector2 MeasureContent(Vector2 available) => new(FilmWidth, FilmHeight);

    static Image Actor(string picture, float size) => new(picture) { Place = Around(size, size) };

    /// <summary>The place of an actor whose offset says where its middle is.</summary>
    internal static Place Around(float width, float height) => Place.TopStart(width, height, -width / 2, -height / 2);

    /// <summary>Seconds from the beginning.</summary>
    public double Time
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, Length);
            Say(scenes.Last(scene => scene.From <= field).Caption);
            Pose();
        }
    }

    void Say(string key)
    {
        // Time is set on each step of the playback, but the text only needs setting when the scene
        // changes.
        if (said == key)
            return;
        said = key;
        caption.SetLocalizedText(key);
    }

    /// <summary>How much of a stretch of the film has passed, from 0 to 1.</summary>
    float Share(double from, double to, Ease? ease = null) => (ease ?? Ease.Linear).At((float)Math.Clamp((Time - from) / (to - from), 0, 1));

    /// <summary>
    /// A scale of zero or less switches the actor off. Callers use this by subtracting a leaving
    /// Share from an arriving one: 1 - 0 while it is there, 1 - 1 = 0 once it has left.
    /// </summary>
    static void Put(Node actor, Vector2 middle, float scale = 1)
    {
        actor.Offset = middle;
        actor.Scale = new Vector2(scale);
        actor.Active = scale > 0;
    }

    /// <summary>As on the board, where the way leads from Go at the lower right to the left.</summary>
    static Vector2 OnTile(float index) => new(FilmWidth - 60 - index * 120, PawnY);

    /// <summary>Hops from tile to tile.</summary>
    static Vector2 Walk(float from, float to, float share)
    {
        // The sine is zero at whole tile numbers, so the pawn touches down on each tile. Halfway
        // from tile 1 to 2, at = 1.5 lifts it the full 60, to y = 225.
        var at = from + (to - from) * share;
        return OnTile(at) - new Vector2(0, 60 * MathF.Abs(MathF.Sin(at * MathF.PI)));
    }

    void Pose()
    {
        for (var i = 0; i < tiles.Length; i++)
            Put(tiles[i], new Vector2(OnTile(i).X, TileY), Share(0.1 * i, 0.1 * i + 0.4, Ease.OutBack));
        tiles[Bought].Owned = Share(8.8, 9.4, Ease.OutCubic);
        tiles[Neighbour].Owned = Share(19, 19.6, Ease.OutCubic);

        Put(die, new Vector2(420, -120 + 260 * Share(1, 2, Ease.OutBounce)), 1 - Share(5.4, 5.8));
        die.Turn = -540 * (1 - Share(1, 2));
        Put(bank, new Vector2(420, 120), Share(6.2, 6.6, Ease.OutBack) - Share(11.4, 11.7));
        PosePawns();
        // The first house shrinks away by 22.6, just when the hotel begins to grow on the same
        // tile.
        Put(houses[0], OnHouse(Bought), Share(20, 20.4, Ease.OutBack) - Share(22.4, 22.6));
        Put(houses[1], OnHouse(Neighbour), Share(21, 21.4, Ease.OutBack));
        Put(houses[2], OnHouse(Bought), Share(22.6, 23, Ease.OutBack));
        PoseCoins();
    }

    static Vector2 OnHouse(int tile) => OnTile(tile) + new Vector2(0, 20);

    void PosePawns()
    {
        // Both branches give tile 4 from 4.8 to 12.2 seconds, so the switch at 12 makes no jump.
        var home = Time < 12 ? Walk(0, Bought, Share(2.4, 4.8)) : Walk(Bought, 6, Share(12.2, 13.2));
        var wins = Share(25.8, 26.6, Ease.InOutCubic);
        // The sine adds a short swell while the rent comes in; it is zero at both ends, so the
        // scale returns to where it was.
        Put(blue, Vector2.Lerp(home, new Vector2(420, 180), wins), Share(0.6, 1, Ease.OutBack) + 0.9f * wins + 0.15f * MathF.Sin(Share(16, 17.4) * MathF.PI));
        Put(red, Walk(0, Bought, Share(13.4, 15.4)), Share(12.4, 12.8, Ease.OutBack) - Share(18, 18.3));
        Put(crown, new Vector2(420, 60 - 140 * (1 - Share(26.8, 27.5, Ease.OutBounce))), Share(26.7, 26.8));
    }

    /// <summary>The coins: they pay the bank, then the owner, and at the end they rain.</summary>
    void PoseCoins()
    {
        for (var i = 0; i < coins.Length; i++)
        {
            // The switch at 12 falls between the two payments: the eighth coin of the first lands
            // at 7.7 + 0.6 = 8.3, and the second starts at 15.8.
            var (start, from, to) = Time < 12 ? (7 + i * 0.1, OnTile(Bought), new Vector2(420, 120)) : (15.8 + i * 0.1, OnTile(Bought), OnTile(6));
            if (Time < 25)
            {
                var way = Share(start, start + 0.6, Ease.InOutQuad);
                // Only the first eight coins fly, and each is hidden before it starts and after it
                // lands.
                Put(coins[i], Vector2.Lerp(from, to, way) - new Vector2(0, 90 * MathF.Sin(way * MathF.PI)), way is > 0 and < 1 && i < 8 ? 1 : 0);
            }
            else
            {
                // Counts falls of 1.9 seconds each, and the remainder after 1 sends a coin back to
                // the top. Zero means that its turn has not come, which keeps it hidden.
                var fall = (float)Math.Max(0, Time - 26.8 - i * 0.21) / 1.9f;
                // The multiplication and remainder scatter the columns without randomness, so the
                // same time gives the same picture: coins 0, 1 and 2 fall at 40, 407 and 774.
                Put(coins[i], new Vector2(40 + i * 367 % 760, -60 + fall % 1 * (FilmHeight + 60)), fall > 0 ? 1 : 0);
            }
        }
    }

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, new Brush(Color.Parse("#CDEBD8"), Color.Parse("#8CCBB0")), Look.CardRadius);
        painter.Outline(Shape.Star(new Vector2(Size.X / 2, 150), 16, 140, 118), Color.White.Fade(0.6f), 4);
        painter.Outline(Shape.Star(new Vector2(Size.X / 2, 150), 8, 104, 78), Color.White.Fade(0.6f), 4);
    }

    /// <summary>The ground of the caption, in front of everything that moves.</summary>
    sealed class Band : Node
    {
        protected override void Draw(Painter painter)
        {
            painter.Fill(Area, Look.Night, Look.CardRadius);
            // Squares off the upper corners, so that only the lower ones stay round.
            painter.Fill(Area with { Height = Look.CardRadius }, Look.Night);
        }
    }
}

/*
 * Builds the card for one online mode in its constructor and leaves the changing parts to its
 * owner. ShowEntry fills in the price and the lock, ShowPrizes the two prize lines, and either can
 * be called again when the figures change. Whether the mode is played in teams decides the titles,
 * the pictures, the colour and how prizes are counted. Sky paints the backdrop behind the
 * pictures, and PrizeLine lays out one place with its coins and cups.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>One online mode: its picture, what its first two places bring, and the way in with its price, or the level that opens it.</summary>
public sealed class ModeCard : Card
{
    const float ArtHeight = 290;

    readonly PrizeLine first, second;
    readonly Button enter = new(null, Tone.Green, "coin");
    readonly Node art;
    readonly Image padlock = new("lock") { Place = Place.TopEnd(120, 120, 24, 24), Active = false };

    public ModeCard(GameMode mode)
    {
        // Set before the rest, because InTeams and Art read it.
        Mode = mode;
        Radius = Look.SheetRadius;
        Padding = 0;
        first = new("gold-medal", InTeams ? "tournament.prize_team_first" : "tournament.prize_first");
        second = new("silver-medal", InTeams ? "tournament.prize_team_second" : "tournament.prize_second");
        art = Art();
        Add(new Column
        {
            Children =
            [
                new Node { Height = ArtHeight, Children = [art, padlock] },
                new Column
                {
                    Gap = 12,
                    Padding = new Edges(36, 14, 36, 32),
                    Children = [new TextPrefab("common.rewards", Look.Small) { Weight = Weight.Bold, Color = Look.SoftInk }, first, second, new Node { Height = 4 }, enter],
                },
            ],
        });
    }

    public GameMode Mode { get; }

    /// <summary>Called when it is pressed. A closed mode answers too, so that the player learns why.</summary>
    public Action Chosen
    {
        // The card and its button share one callback, so pressing either leads the same way.
        set => Pressed = enter.Pressed = value;
    }

    bool InTeams => GameModeDifficultyRules.IsTwoVsTwo(Mode);

    Node Art()
    {
        // The visuals must exist for the mode's default difficulty. Their name is read for both
        // kinds of mode, their Holder colour just for teams.
        var visuals = GameModeVisualLibrary.Shipped.GetVisuals(Mode, GameModeDifficultyRules.GetDefaultDifficulty(Mode))!;
        var tone = InTeams ? visuals.Holder : Tone.Blue;
        // The order matters below: the first picture is the one whose place depends on the mode,
        // at the top for the airplane and on the ground for the camel.
        string[] sights = InTeams ? ["airplane", "city", "globe"] : ["camel", "snow-mountain", "classical-building"];
        return new Sky(tone)
        {
            Children =
            [
                new Image(sights[1]) { Place = Place.BottomEnd(200, 200, 24, 0) },
                new Image(sights[2]) { Place = Place.BottomEnd(190, 190, 170, 0) },
                new Image(sights[0]) { Place = InTeams ? Place.TopEnd(100, 100, 200, 8) : Place.BottomEnd(110, 110, 330, 0) },
                new Column
                {
                    Place = Place.Fill(44, 0, 430, 0),
                    Along = Align.Center,
                    Across = Align.Start,
                    Gap = 10,
                    Children =
                    [
                        new TextPrefab(visuals.Name, 68) { Weight = Weight.Bold, Color = Color.White, Shadow = tone.Edge, MinFontSize = Look.Heading },
                        new Row
                        {
                            Gap = 10,
                            Children =
                            [
                                new Image("icon-map-marker") { Width = 44, Height = 44, Tint = Color.White },
                                new TextPrefab(InTeams ? "region.world" : "region.iran") { Weight = Weight.Bold, Color = Color.White },
                            ],
                        },
                    ],
                },
            ],
        };
    }

    public void ShowEntry(int cost, int playerLevel)
    {
        var level = OnlineMatchEntryUtils.RequiredLevel(Mode);
        // One comparison drives the grey art, the padlock and the refusing button, so they can't
        // disagree. Reaching the level is enough: with 5 required, level 4 is closed and level 5
        // is open.
        var isClosed = art.Grey = padlock.Active = enter.Refused = playerLevel < level;
        var price = LocalizationManager.GetFormatted("matchmaking.entry_cost", cost);
        enter.Label.SetText(isClosed ? LocalizationManager.GetFormatted("matchmaking.opens_at_level", level, price) : price);
    }

    public void ShowPrizes(Statics statics)
    {
        // The server names what each player gets; a team is shown what it gets together.
        var players = InTeams ? 2 : 1;
        // The index starts at 0 and places at 1, so the first line asks for place 1.
        foreach (var (index, line) in new[] { first, second }.Index())
        {
            // A place without a reward leaves its line as it was. For a team, a reward of 50 coins
            // is shown as 100.
            if (statics.TryGetPlaceReward(Mode, index + 1) is { } reward)
                line.Show(reward.cup * players, reward.coin * players);
        }
    }

    sealed class PrizeLine : Row
    {
        /// <summary>
        /// Kept apart from the medal and the title, so that new amounts replace just this part.
        /// </summary>
        readonly Row amounts = new() { Gap = 10 };

        public PrizeLine(string medal, string titleKey)
        {
            Height = 84;
            Gap = 14;
            Padding = new Edges(20, 0);
            Add(new Image(medal) { Width = 60, Height = 60 }, new TextPrefab(titleKey) { Weight = Weight.Bold, Grow = 1 }, amounts);
        }

        public void Show(int cups, int coins)
        {
            // Without this, a second call would append its amounts to the former ones.
            amounts.DestroyChildren();
            AddAmount("coin", coins, 110);
            AddAmount("trophy", cups, 64);
        }

        void AddAmount(string picture, int amount, float width)
        {
            amounts.Add(new Image(picture) { Width = 54, Height = 54 });
            // The width is fixed for each kind of amount, so the figures of both lines stand in
            // the same columns.
            amounts.Add(new TextPrefab(fontSize: 42) { Weight = Weight.Bold, Color = Look.Price, Width = width, MinFontSize = Look.Tiny }).SetText($"{amount}");
        }

        protected override void Draw(Painter painter) => painter.Fill(Area, Look.DeepCream, Look.RowRadius);
    }

    sealed class Sky(Tone tone) : Node
    {
        protected override void Draw(Painter painter)
        {
            painter.Clip(Area);
            // Twice the height puts the lower rounded corners below the area, where the first clip
            // cuts them off. At a height of 290 the shape reaches 580, so the top is rounded and
            // the bottom stays straight.
            painter.Clip(Area with { Height = Size.Y * 2 }, Look.SheetRadius);
            painter.Fill(Area, tone.Body);
            // The sun sits on the lower edge, 230 in from the side where a line of text ends, so
            // it changes sides with the writing direction.
            var sun = new Vector2(RightToLeft ? 230 : Size.X - 230, Size.Y);
            // The circles overlap: the outer ring gets one layer of faint white, the next two and
            // the middle three, which makes the glow stronger towards the centre.
            foreach (var radius in (ReadOnlySpan<float>)[400, 310, 220])
                painter.Circle(sun, radius, Color.White.Fade(0.12f));
            // One for each of the two clips above.
            painter.EndClip();
            painter.EndClip();
        }
    }
}

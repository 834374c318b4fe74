/*
 * Lays out the parts of the UI kit on three pages, so that their states can be seen side by side.
 * Each page method returns a new tree of nodes; Kit puts its column together from the private
 * helpers, and KitGoods borrows Shared to set parts in a row. The sample texts go through Say,
 * which picks Persian or English while the tree is built, so the language has to be set before a
 * page method runs. Kit also needs Host.Current by then, as it resizes the host and States plans a
 * press on it.
 */
using System.Numerics;

namespace Brelta.Gallery;

static class KitPages
{
    /// <summary>Every part in its states, for those who look for one.</summary>
    [Page]
    static Node Kit()
    {
        // Only the height is the page's own. A part added to the column may need more than 2180,
        // and the 280 of padding has to stay above the 220 that Tabs takes at the bottom.
        Host.Current.Resize(new Vector2(Host.CanvasWidth, 2180));
        return new Node
        {
            Children =
            [
                new Background(Background.Home),
                new Column { Padding = new Edges(36, 28, 36, 280), Gap = 30, Children = [TopBar(), Buttons(), States(), Cards(), new Spacer(), Sheet()] },
                Tabs(),
            ],
        };
    }

    /// <summary>The parts that screens with rewards, prices and lists repeat.</summary>
    [Page]
    static Node KitGoods()
    {
        // The parts that need a method call after their constructor are made up here, since an
        // initializer can't hold the call. The timer starts at 2 days, 5 hours, 7 minutes and 9
        // seconds.
        var clock = new CountdownPill();
        clock.Timer.StartTimer(new TimeSpan(2, 5, 7, 9));
        // The null leaves out the text key, as the words come from Saying and not from the game's
        // own texts.
        var empty = new EmptyState("mailbox-open", null);
        empty.Text.Saying("هنوز پیامی نداری.", "No messages yet.");
        var buy = new PriceButton("home.ok") { Price = 2_000, Pressed = () => { } };
        // The values are picked for their differences: a gain of 220, a small one of 5 and a loss
        // of 8, then a price with a caption beside one in gems without.
        var sheet = new Sheet("offline.rewards_title", Look.Teal, "gift")
        {
            Width = 900,
            Children =
            [
                Shared(new RewardTile("coin", "gameover.coins") { Value = 220 }, new RewardTile("star", "gameover.xp") { Value = 5 }, new RewardTile("trophy", "gameover.cups") { Value = -8 }),
                Shared(buy, new PriceButton(tone: Tone.Blue) { Currency = Price_Kind.Gem, Price = 40, Pressed = () => { } }),
                new Row { Along = Align.Fill, Padding = 20, Children = [new Avatar("fox") { Level = 12, Frame = new Ring { Color = Look.Teal } }, clock] },
                empty,
            ],
        };
        return new Node { Children = [new Background(Background.Home), new Column { Along = Align.Center, Across = Align.Center, Children = [sheet] }] };
    }

    /// <summary>Only the rows in view are built.</summary>
    [Page]
    static Node KitLongList()
    {
        var list = new ScrollList<int>(Line) { Padding = 36, Gap = 12, Items = [.. Enumerable.Range(1, 300)] };
        // Starts the picture amid the 300 rows, so that it shows rows above and below which the
        // list has to place without starting from the top.
        list.ShowItem(150);
        return new Node { Children = [new Background(Background.Home), list] };

        static RowCard Line(int number)
        {
            // Gives rows of unequal length, from one to five sentences: number 1 gives 1 + 7 % 5 =
            // 3, number 2 gives 1 + 14 % 5 = 5, number 5 gives 1. The list can't get by with one
            // fixed row height.
            var words = string.Join(' ', Enumerable.Repeat(Say.In("یه دست دیگه بازی کنیم؟", "Shall we play another one?"), 1 + number * 7 % 5));
            var text = new TextPrefab { Grow = 1, Wrap = true };
            text.SetText(words);
            // The remainder keeps avatar numbers within 0 to 55, so row 56 takes Avatar0 and row
            // 57 Avatar1. Odd rows are pale, which tells neighbours apart.
            return new RowCard(new Counter { Value = number, Color = Look.Price }, new Avatar($"Avatar{number % 56}", 88), text) { Pale = number % 2 == 1 };
        }
    }

    static Row TopBar()
    {
        // The two casts below go by position: the text must stay first and the bar second, or they
        // throw when the page is built.
        var name = new Column { Gap = 2, Width = 150, Children = [Say.Text("آرمان", "Arman", Look.Small), new ProgressBar { Value = 0.6f, Height = 20 }] };
        ((Label)name.Children[0]).Color = Color.White;
        ((ProgressBar)name.Children[1]).Rail = Color.White.Fade(0.25f);
        // The coins have a press handler and the gems have none, so the pill is seen both ways.
        var coins = new Pill("coin") { Grow = 1, Pressed = () => { } };
        coins.Counter.Value = 12_450;
        var gems = new Pill("gem") { Grow = 1 };
        gems.Counter.Value = 320;
        return new Row { Gap = 18, Children = [new Avatar("lion", 120) { Level = 9 }, name, coins, gems, new IconButton("gear", Tone.White, 92) { Pressed = () => { } }] };
    }

    static Column Buttons() => new()
    {
        Gap = 22,
        Children =
        [
            Say.Button("بازی آنلاین", "Play online", Tone.Green, "die", ButtonSize.Large),
            Shared(Say.Button("آفلاین", "Offline", Tone.Gold, "robot"), Say.Button("با دوستان", "With friends", Tone.Blue, "handshake")),
        ],
    };

    static Column States()
    {
        var held = Say.Button("زیر انگشت", "Held", Tone.Green);
        // The press waits half a second because the button has its place on the screen only after
        // layout; the rectangle is read inside the callback for that reason. No release follows,
        // so the button stays held in the picture.
        Host.Current.After(0.5, () => Host.Current.Receive(new PointerDown(1, held.ScreenRect.Center)));
        var refused = Say.Button("پول کمه", "Too little", Tone.Green);
        refused.Refused = true;
        var off = Say.Button("خاموش", "Off", Tone.Green);
        off.Interactable = false;
        return new Column
        {
            Gap = 22,
            Children =
            [
                Shared(Say.Button("عادی", "Ready", Tone.Green), held, refused, off),
                Shared(
                    Say.Button("بعداً", "Later", Tone.Grey, size: ButtonSize.Small),
                    Say.Button("خروج", "Leave", Tone.Red, size: ButtonSize.Small),
                    Say.Button("راهنما", "Help", Tone.White, size: ButtonSize.Small),
                    new Toggle(isOn: true),
                    new Toggle()),
            ],
        };
    }

    static Row Cards()
    {
        var gift = Tile("gift", "هدیه", "Gift");
        gift.Add(new Badge());
        var chat = Tile("speech", "گفتگو", "Chat");
        // Add hands back the badge it was given, so the count can be set on it afterwards. The
        // gift's badge above stays without a count, for comparison.
        var count = chat.Add(new Badge());
        count.ShowCount(12);
        var chosen = Tile("trophy", "جام", "Cup");
        chosen.Selected = true;
        var waiting = new Ring { Value = 0.7f, Width = 150, Height = 150, Rail = Color.White.Fade(0.2f) };
        // An avatar of 116 in a ring of 150 leaves 17 on each side for the ring to show.
        waiting.Add(new Avatar("panda", 116) { Place = Place.Center(116, 116), Ring = Look.Of(PlayerColorType.Blue), Level = 3 });
        return new Row { Along = Align.Fill, Children = [gift, chat, chosen, Tile("luggage", "سفر", "Travel"), waiting] };
    }

    static Card Tile(string picture, string persian, string english) =>
        new(new Column { Across = Align.Center, Along = Align.Center, Children = [new Image(picture) { Width = 84, Height = 84 }, Say.Text(persian, english, Look.Small)] })
        {
            Width = 150,
            Height = 150,
            Padding = 8,
            Pressed = () => { },
        };

    /// <summary>
    /// The method shares its name with the type it returns; after "new" the name means the type.
    /// Title and close button are added once the sheet exists, with null in place of a title key.
    /// </summary>
    static Sheet Sheet()
    {
        var field = new TextField();
        field.Placeholder.Text = Say.In("دنبال کی می‌گردی؟", "Who are you looking for?");
        var segments = new Segments();
        segments.AddSegment(Say.Text("دوستان", "Friends"));
        segments.AddSegment(Say.Text("درخواست‌ها", "Requests"));
        segments.AddSegment(Say.Text("بسته‌شده‌ها", "Blocked"));
        var sheet = new Sheet(null, Look.Of(TileColor.Blue), "castle")
        {
            Width = 900,
            Gap = 18,
            Children =
            [
                segments,
                new FieldFrame(field, "icon-magnify"),
                Friend("woman-headscarf", "سارا", "Sara", 740),
                Friend("man-beard", "آرش", "Arash", 910),
            ],
        };
        // Finds the last friend by type and not by index, so segments and search field may move.
        // At least one RowCard must remain, or Last throws.
        sheet.Children.OfType<RowCard>().Last().Pale = true;
        sheet.Title.Saying("دوستان", "Friends");
        sheet.AddCloseButton();
        return sheet;
    }

    static RowCard Friend(string picture, string persian, string english, int cups)
    {
        var name = Say.Text(persian, english);
        // The name takes the spare width, which puts trophy and cups at the same end of each row,
        // however long the name is.
        name.Grow = 1;
        return new RowCard(new Avatar(picture, 88), name, new Image("trophy") { Width = 48, Height = 48 }, new Counter { Value = cups, Color = Look.Price, Weight = Weight.Bold });
    }

    static TabBar Tabs()
    {
        static Tab Tab(string picture, string persian, string english)
        {
            var tab = new Tab(null, picture) { Pressed = () => { } };
            tab.Label.Saying(persian, english);
            return tab;
        }

        var shop = Tab("shopping-bags", "فروشگاه", "Shop");
        shop.Badge.ShowDot();
        // Kept in a variable because the bar needs the same tab twice, among its tabs and as the
        // selected one.
        var home = Tab("house", "خانه", "Home");
        return new TabBar(Tab("chart-increasing", "برترین‌ها", "Best"), Tab("shield", "کلن", "Clan"), home, Tab("backpack", "کوله", "Bag"), shop)
        {
            Place = Place.Bottom(220),
            Selected = home,
        };
    }

    static Row Shared(params ReadOnlySpan<Node> parts)
    {
        var row = new Row { Gap = 22 };
        foreach (var part in parts)
        {
            // Buttons divide the spare width equally, whatever Grow they came with. Other parts,
            // such as the toggles in States, keep the Grow they have.
            if (part is Button)
                part.Grow = 1;
            row.Add(part);
        }

        return row;
    }
}

/*
 * Shows input controls in states that only come about through use. Fields and PullToRefresh build
 * their page first and then send keys or pointer events to the host after a short delay, when the
 * controls are in place to receive them. Fans needs no input and only lays out two hands of cards.
 */
using System.Numerics;

namespace Brelta.Gallery;

/// <summary>Fields, gestures and hands of cards.</summary>
static class InputPages
{
    static Column Field(string persian, string english, int limit, string? icon = null)
    {
        // The field gets its counter before its value, so the counter is there for the first text
        // too.
        var counter = new TestScaleFixer(limit) { Along = Align.End };
        var field = new CustomInputField { textScaleFixer = counter };
        field.SetValue(Say.In(persian, english));
        return new Column { Gap = 6, Children = [new FieldFrame(field, icon), counter] };
    }

    [Page(seconds: 0.4)]
    static Node Fields()
    {
        // The limit is the text's own length, 15 for "Desert lions 12", so the field starts
        // exactly full.
        var full = Field("شیرهای کویر ۱۲", "Desert lions 12", Say.In("شیرهای کویر ۱۲", "Desert lions 12").Length, "icon-account-group");
        // One letter too many.
        Host.Current.After(0.05, () =>
        {
            var field = full.Find<CustomInputField>()!;
            // Keys go to the focused field, and End puts the caret behind the text before the
            // extra letter is typed.
            field.Focus();
            Host.Current.Receive(new KeyDown(Key.End));
            Host.Current.Receive(new TextTyped("!"));
        });
        var sheet = new Sheet(null, Look.Blue, "shield")
        {
            Width = 900,
            Gap = 30,
            Children = [full, Field("هر روز ساعت ۹ بازی می‌کنیم", "We play every day at 9", 60, "icon-pencil"), Say.Button("بسازش", "Create", Tone.Green)],
        };
        sheet.Title.Saying("کلن جدید", "New clan");
        return new Node { Children = [new Background(Background.Home), new Column { Along = Align.Center, Across = Align.Center, Children = [sheet] }] };
    }

    /// <summary>
    /// Fills the fan it is given and returns the same one, so it can be used inside an initializer.
    /// </summary>
    static FanLayoutGroup Hand(FanLayoutGroup fan, string[] pictures)
    {
        foreach (var picture in pictures)
            fan.Add(new Card(new Image(picture)) { Width = 210, Height = 290 });
        return fan;
    }

    [Page]
    static Node Fans() => new Node
    {
        Children =
        [
            new Background(Background.Match),
            new Column
            {
                Along = Align.Center,
                Gap = 120,
                Children =
                [
                    Hand(new NewHorizontalLayoutGroup { spacing = 100, depthFactor = 0.15f, tiltFactor = 0.05f }, ["rocket", "crown", "gem", "key", "ticket"]),
                    Hand(new NewVerticalLayoutGroup { spacing = 100, depthFactor = 1, tiltFactor = 0.2f }, ["camel", "lion", "panda", "fox", "owl"]),
                ],
            },
        ],
    };

    [Page(seconds: 0.9)]
    static Node PullToRefresh()
    {
        var rows = new Column { Gap = 16, Padding = 30 };
        // Sixteen rows with levels 3 to 18, every second one pale.
        foreach (var (index, place) in new[] { "camel", "lion", "panda", "fox", "owl", "tiger", "bear", "koala", "frog", "wolf", "deer", "duck", "goat", "horse", "zebra", "whale" }.Index())
            rows.Add(new RowCard(new Avatar(place, 110) { Level = 3 + index }, Say.Text($"بازیکن {index + 1}", $"Player {index + 1}")) { Pale = index % 2 == 1 });
        Host.Current.After(0.1, () =>
        {
            // The finger goes down at 400, moves 40 and then on to 900, a pull of 500 in all. No
            // PointerUp follows, so the list is still held down when the picture is taken.
            Host.Current.Receive(new PointerDown(0, new Vector2(540, 400)));
            Host.Current.Receive(new PointerMove(0, new Vector2(540, 440)));
            Host.Current.Receive(new PointerMove(0, new Vector2(540, 900)));
        });
        return new Node { Children = [new Background(Background.Home), new PullToRefresh(new ScrollView { Children = [rows] })] };
    }
}

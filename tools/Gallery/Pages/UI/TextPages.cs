/*
 * Sets difficult Persian and English texts in boxes of a fixed height, so that clipping, wrapping
 * and direction can be judged by eye. In wraps a text or field in a Box, Beside puts boxes in a
 * row and Sheet stacks the rows; this Sheet is a plain column, not the kit's sheet. Texts is a
 * still page, while TextFields brings a Typist that works one field with real key events.
 */
using System.Numerics;

namespace Brelta.Gallery;

/// <summary>Texts that are hard to set: mixed directions, little room, tags, signs and pictures.</summary>
static class TextPages
{
    /// <summary>A plain box that shows how a text stands in its room.</summary>
    sealed class Box : Stack
    {
        public Brush Ground { get; set; } = Look.Cream;
        public float Radius { get; set; } = 24;

        protected override void Draw(Painter painter) => painter.Fill(Area, Ground, Radius);
    }

    static Box In(Node text, float height = 72) => new() { Padding = new Edges(16, 0), Height = height, Children = [text] };

    static Label Text(string text, float size = 38) => new(text, size) { Color = Look.Ink };

    /// <summary>
    /// Pairs hold the same words under different settings, such as with and without MinFontSize or
    /// MaxLines. In the line with tags, the escaped name must show its tags as signs, and "&lt;3"
    /// must not be taken for one.
    /// </summary>
    [Page]
    static Node Texts() => Sheet(
        In(Text("نوبت توست! تاس بینداز")),
        In(Text("Ali خانه‌ای در یزد ساخت")),
        In(Text("Ali ۵۰ سکه از Sara گرفت")),
        In(Text("Sara bought خانه ۱۲ متری and won")),
        In(Text("قیمت: ۱۲,۴۵۰ تومان (۲۰٪ تخفیف)")),
        Beside(In(Text("-۵۰ سکه")), In(Text("+۵۰")), In(Text("Level 12")), In(Text("۳/۱۰"))),
        In(Text("<color=#F05D5E>قر</color>مز، <b>درشت</b>، <size=70%>کوچک</size> <3 " + RichText.Escape("<b>نام</b>"))),
        Beside(In(Text("این متن برای جای خود بلند است")), In(new Label("این متن برای جای خود بلند است") { Color = Look.Ink, MinFontSize = 20 })),
        Beside(
            In(new Label("بازیکنی که در خانهٔ دیگری بایستد، اجاره می‌دهد. A player who lands there pays rent.", 30) { Color = Look.Ink, Wrap = true }, height: 190),
            In(new Label("بازیکنی که در خانهٔ دیگری بایستد، اجاره می‌دهد. A player who lands there pays rent.", 30) { Color = Look.Ink, Wrap = true, MaxLines = 2, Align = TextAlign.Center }, height: 190)),
        Beside([.. new[] { "۶", "۱۲", "8", "خانه", "Home", "بگیر" }.Select(text => In(new Label(text) { Color = Color.White, Weight = Weight.Bold, Align = TextAlign.Center }, height: 60).On(Look.Night, 30))]),
        Beside(
            In(new Label("برنده شدی!", 60) { Color = Color.White, Weight = Weight.Bold, Outline = Look.Night, Align = TextAlign.Center }, height: 110).On(new Brush(Look.Gold, Look.DarkGold)),
            In(new Label("You won!", 60) { Color = Color.White, Weight = Weight.Bold, Shadow = Look.DarkGreen, Align = TextAlign.Center }, height: 110).On(Look.Green)));

    /// <summary>
    /// Changes the box itself and returns it, so it fits inside Beside. Without a radius it goes
    /// back to 24.
    /// </summary>
    static Box On(this Box box, Brush ground, float radius = 24)
    {
        box.Ground = ground;
        box.Radius = radius;
        return box;
    }

    [Page(seconds: 0.2)]
    static Node TextFields()
    {
        var selected = Field("نام Sara ۱۲ ساله");
        var lines = Field("سلام!\nاین پیام چند خط دارد و در جای خود می‌شکند.\n");
        lines.Multiline = true;
        var empty = Field("");
        empty.Placeholder.Text = LocalizationManager.IsRightToLeft ? "پیام خود را بنویس" : "Write a message";
        empty.Placeholder.Color = Look.Ink.Fade(0.5f);
        var sheet = Sheet(In(empty), In(selected), In(Field("این نوشته از جای خود بلندتر است و با مکان‌نما از یک سو به سوی دیگر جابه‌جا می‌شود")), In(lines, height: 260));
        // Each key starts from where the one before left the caret, so their order matters; the
        // last two hold Shift and stretch the selection.
        sheet.Add(new Typist(selected, new KeyDown(Key.End), new KeyDown(Key.Left, Modifiers.Control), new KeyDown(Key.Right, Modifiers.Control | Modifiers.Shift), new KeyDown(Key.Right, Modifiers.Control | Modifiers.Shift)));
        return sheet;
    }

    /// <summary>Goes to a field and does something there.</summary>
    sealed class Typist(TextField field, params InputEvent[] events) : Node
    {
        protected override void OnFirstFrame()
        {
            // Keys carry no target and go to the field in focus, so the focus comes first. On the
            // first frame the field already stands in the tree.
            field.Focus();
            foreach (var input in events)
                Host.Receive(input);
        }
    }

    static TextField Field(string text) => new() { Text = text, Color = Look.Ink };

    static Row Beside(params Node[] boxes)
    {
        foreach (var box in boxes)
            box.Grow = 1;
        return new Row { Gap = 16, Children = boxes };
    }

    static Column Sheet(params Node[] rows) => new() { Padding = 40, Gap = 16, Children = rows };
}

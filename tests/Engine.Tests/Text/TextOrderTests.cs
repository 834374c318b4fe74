namespace Brelta.Engine.Tests;

public sealed class TextOrderTests : IDisposable
{
    readonly HeadlessHost host = new(seed: 1);

    public void Dispose() => host.Dispose();

    [Theory]
    [InlineData(true, "سلام", "مالس")]
    [InlineData(true, "Ali خانه خرید", "دیرخ هناخ Ali")]
    [InlineData(true, "سکه: ۱۲,۴۵۰ تا", "ات ۱۲,۴۵۰ :هکس")]
    [InlineData(true, "۱۲,۴۵۰", "۱۲,۴۵۰")]
    [InlineData(true, "Level 12!", "Level 12!")]
    [InlineData(true, "-50 سکه", "هکس -50")]
    [InlineData(true, "Ali ۵۰ سکه برد", "درب هکس ۵۰ Ali")]
    [InlineData(true, "Ali -۵۰ سکه", "هکس -۵۰ Ali")]
    [InlineData(true, "بازی ۳-۲ شد", "دش ۲-۳ یزاب")]
    [InlineData(false, "Sara bought خانه 12 متری now", "Sara bought یرتم 12 هناخ now")]
    [InlineData(false, "Ali می‌رود", "Ali دوری‌م")]
    [InlineData(false, "سارا won", "won اراس")]
    public void LettersStandInTheOrderInWhichTheyAreRead(bool persian, string text, string seen)
    {
        var rightToLeft = Reading.IsRightToLeft(text, persian);
        var cells = new TextCells(text);
        host.Own<Typesetter>().Set([new TextSpan(rightToLeft ? Reading.GuideNumbers(text) : text, 38, Weight.Normal)], rightToLeft, 1.5f, cells: cells);

        var fromTheLeft = cells.All.OrderBy(cell => cell.Leading + cell.Trailing).Select(cell => text[cell.Start..cell.End]);
        Assert.Equal(seen, string.Concat(fromTheLeft));
    }
}

/*
 * Checks that a player's name shows something, stays on one line and is not too long: 17
 * characters are refused, as are lone joiners, blank signs and a single combining mark, while a
 * joiner inside a word or emoji passes.
 */
namespace Brelta.Rules.Tests;

public sealed class TextRulesTests
{
    [Theory]
    [InlineData("علی", true)]
    [InlineData("می\u200cنا", true)]
    [InlineData("🤦🏻\u200d♂️", true)]
    [InlineData("7", true)]
    [InlineData("", false)]
    [InlineData("\u200c\u200c", false)]
    [InlineData("\u3164", false)]
    [InlineData("\u2800 \u00ad\ufe0f", false)]
    [InlineData("\u0651", false)]
    [InlineData("a\nb", false)]
    [InlineData("a\u2028b", false)]
    [InlineData("seventeen letters", false)]
    public void ANameHasSomethingToBeSeen(string name, bool isAllowed) => Assert.Equal(isAllowed, TextRules.AllowsName(name, TextRules.MaxPlayerNameLength));
}

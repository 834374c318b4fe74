/*
 * Checks that differently typed Iranian mobile numbers become one form, eleven digits starting
 * with 09, and that others give false and null.
 */
namespace Brelta.Client.Tests.App;

public sealed class PhoneNumberTests
{
    /// <summary>
    /// The refused ones are a digit short, not a mobile number, or empty.
    /// </summary>
    [Theory]
    [InlineData("۰۹۱۲ ۳۴۵ ۶۷۸۹", "09123456789")]
    [InlineData("+98 912 345 6789", "09123456789")]
    [InlineData("\u200F0098912-345-6789\u200E", "09123456789")]
    [InlineData("989123456789", "09123456789")]
    [InlineData("9123456789", "09123456789")]
    [InlineData("98912345678", null)]
    [InlineData("02112345678", null)]
    [InlineData("", null)]
    public void AMobileNumberIsReadHoweverItWasTyped(string typed, string? number)
    {
        Assert.Equal(number is not null, PhoneNumberValidator.TryNormalizeIranMobile(typed, out var read));
        Assert.Equal(number, read);
    }
}

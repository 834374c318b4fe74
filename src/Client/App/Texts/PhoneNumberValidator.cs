/*
 * Reduces typed text to digits and plus signs, turns the country prefix into a leading zero, and
 * accepts only eleven digits that begin with 09.
 */
using System.Diagnostics.CodeAnalysis;

namespace Brelta.Client;

public static class PhoneNumberValidator
{
    /// <summary>Reads an Iranian mobile number however it was typed, as <c>09121234567</c>.</summary>
    public static bool TryNormalizeIranMobile(string? raw, [NotNullWhen(true)] out string? normalized)
    {
        normalized = null;
        // Copied numbers often carry marks that nobody sees.
        var number = string.Concat(LocalizationManager.ReadTyped(raw).Where(letter => char.IsAsciiDigit(letter) || letter == '+'));
        // "+989121234567" and "00989121234567" both become "09121234567". A bare 98 counts as the
        // prefix only in more than eleven characters, as in "989121234567".
        if (number.StartsWith("+98"))
            number = $"0{number[3..]}";
        else if (number.StartsWith("0098"))
            number = $"0{number[4..]}";
        else if (number.StartsWith("98") && number.Length > 11)
            number = $"0{number[2..]}";
        number = number.Replace("+", "");
        // Without its leading zero, "9121234567" has ten digits and gets the zero back.
        if (number.Length == 10 && number[0] == '9')
            number = $"0{number}";
        if (number.Length != 11 || !number.StartsWith("09"))
            return false;
        normalized = number;
        return true;
    }
}

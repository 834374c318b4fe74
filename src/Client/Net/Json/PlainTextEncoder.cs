using System.Text;
using System.Text.Encodings.Web;

namespace Brelta.Client;

/// <summary>
/// Escapes only what JSON can't hold as it is. The encoders that come with the language also spell out every emoji and many a
/// blank, which then takes three times its bytes of a frame that holds only 4,096.
/// </summary>
sealed unsafe class PlainTextEncoder : JavaScriptEncoder
{
    public override int MaxOutputCharactersPerInputCharacter => UnsafeRelaxedJsonEscaping.MaxOutputCharactersPerInputCharacter;

    public override bool WillEncode(int unicodeScalar) => unicodeScalar is < ' ' or '"' or '\\';

    public override int FindFirstCharacterToEncode(char* text, int textLength)
    {
        for (var place = 0; place < textLength;)
        {
            // Half a pair is no letter, and is replaced.
            if (Rune.DecodeFromUtf16(new(text + place, textLength - place), out var letter, out var length) != default || WillEncode(letter.Value))
                return place;
            place += length;
        }

        return -1;
    }

    public override bool TryEncodeUnicodeScalar(int unicodeScalar, char* buffer, int bufferLength, out int numberOfCharactersWritten) =>
        UnsafeRelaxedJsonEscaping.TryEncodeUnicodeScalar(unicodeScalar, buffer, bufferLength, out numberOfCharactersWritten);
}

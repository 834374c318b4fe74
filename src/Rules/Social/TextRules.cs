namespace Brelta.Rules;

/// <summary>What players may write, and what players and clans may be called. The fields keep to it, and the server enforces it.</summary>
public static class TextRules
{
    public const int LongestPlayerName = 16;

    /// <summary>Whatever the letters of a message are, a frame of the socket holds them.</summary>
    public const int LongestMessage = 500;

    /// <param name="name">Without blanks at its ends.</param>
    public static bool AllowsName(string name, int longest) => name.Length > 0 && name.Length <= longest && !name.Any(char.IsControl);
}

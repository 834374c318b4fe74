namespace Brelta.Client;

/// <summary>The server's list, which takes the place of the built-in one.</summary>
public sealed class BannedWordsData
{
    public List<string>? bannedWords;
}

namespace Brelta.Client;

/// <summary>Names for made-up opponents, in the language of the player's region.</summary>
public sealed class BotNameListDto
{
    public List<string>? names;
}

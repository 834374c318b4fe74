/*
 * Holds a match's mode, type and difficulty as texts that may be null.
 */
namespace Brelta.Client;

[Spare]
public sealed class CreateSoloMatchmakingMatchPayload
{
    public string? game_mode;
    public string? game_type;
    public string? difficulty;
}

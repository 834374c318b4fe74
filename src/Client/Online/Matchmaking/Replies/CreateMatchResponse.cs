/*
 * Joins a success flag to match, user and error texts that may each be null.
 */
namespace Brelta.Client;

public sealed class CreateMatchResponse
{
    public string? match_id;
    public string? user_id;
    public bool success;
    public string? error;
}

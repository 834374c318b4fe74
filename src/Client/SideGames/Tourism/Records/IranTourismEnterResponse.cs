/*
 * Adds the passport's id to the common reply on entering.
 */
namespace Brelta.Client;

public sealed class IranTourismEnterResponse : MinigameEnterResponse
{
    public string? irantourism_id;
}

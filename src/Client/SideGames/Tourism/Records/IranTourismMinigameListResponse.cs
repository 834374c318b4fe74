/*
 * Wraps the list of passports, null if none was sent.
 */
namespace Brelta.Client;

public sealed class IranTourismMinigameListResponse : RpcResponseBase
{
    public List<IranTourismMinigameData>? irantourism_minigames;
}

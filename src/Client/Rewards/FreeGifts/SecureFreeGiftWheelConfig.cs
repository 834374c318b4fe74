/*
 * Lists the wheel's rewards; the list is null until it is filled.
 */
namespace Brelta.Client;

public sealed class SecureFreeGiftWheelConfig
{
    public List<RewardAndCosts>? rewards;
}

/*
 * Carries the answer to GrantWheelReward, with its fields inherited from WheelRpcResponse.
 */
namespace Brelta.Client;

public sealed class WheelGrantRpcResponse : WheelRpcResponse;

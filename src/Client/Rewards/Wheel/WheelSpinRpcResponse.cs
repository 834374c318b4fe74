namespace Brelta.Client;

public sealed class WheelSpinRpcResponse : WheelRpcResponse
{
    /// <summary>The spin is booked, and its reward waits to be granted.</summary>
    public bool pending;

    public int chosenSubmittedArrayIndex = -1;
    public int submittedSlotCount;
    public int matchedSlotCount;
}

/*
 * Holds one flag, which stays false unless it is set.
 */
namespace Brelta.Client;

[Spare]
public sealed class InQueueResponse
{
    public bool in_queue;
}

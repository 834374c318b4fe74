namespace Brelta.Client;

public sealed class InQueueResponse
{
    public bool in_queue;
}

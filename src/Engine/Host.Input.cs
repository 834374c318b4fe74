namespace Brelta.Engine;

public abstract partial class Host
{
    readonly Queue<InputEvent> received = new();

    /// <summary>Leads presses, drags, keys and texts to the nodes they are meant for.</summary>
    public Input Input { get; }

    /// <summary>Takes a press, a key or a text; it is handled at the start of the next frame.</summary>
    public void Receive(InputEvent input) => received.Enqueue(input);

    void ReadInput()
    {
        Input.BeginFrame();
        while (received.TryDequeue(out var input))
            Log.Guard("Input", () => Input.Take(input));
    }
}

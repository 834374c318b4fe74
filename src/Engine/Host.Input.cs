namespace Brelta.Engine;

public abstract partial class Host
{
    readonly Queue<InputEvent> received = new();

    /// <summary>What the player did, in order, within the frame.</summary>
    public event Action<InputEvent>? Input;

    /// <summary>Takes a press, a key or a text; it is handled at the start of the next frame.</summary>
    public void Receive(InputEvent input) => received.Enqueue(input);

    void ReadInput()
    {
        while (received.TryDequeue(out var input))
        {
            try
            {
                Input?.Invoke(input);
            }
            catch (Exception error)
            {
                Log.Error("Input", error);
            }
        }
    }
}

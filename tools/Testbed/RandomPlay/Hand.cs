using System.Numerics;

namespace Brelta.Testbed;

/// <summary>A pointer and a keyboard that hold up nobody else: what they do reaches the game over the next frames, a step in each.</summary>
sealed class Hand
{
    const int DragSteps = 4;

    readonly Queue<InputEvent?> steps = new();

    public bool IsBusy => steps.Count > 0;

    /// <param name="frames">How long it stays down.</param>
    public void Press(Vector2 point, int frames = 0)
    {
        steps.Enqueue(new PointerDown(0, point));
        for (var frame = 0; frame < frames; frame++)
            steps.Enqueue(null);
        steps.Enqueue(new PointerUp(0, point));
    }

    public void Drag(Vector2 from, Vector2 to)
    {
        steps.Enqueue(new PointerDown(0, from));
        for (var step = 1; step <= DragSteps; step++)
            steps.Enqueue(new PointerMove(0, Vector2.Lerp(from, to, (float)step / DragSteps)));
        steps.Enqueue(new PointerUp(0, to));
    }

    public void Do(InputEvent input) => steps.Enqueue(input);

    public void Move(Device game)
    {
        if (steps.Dequeue() is { } input)
            game.Receive(input);
    }

    public void Rest() => steps.Clear();
}

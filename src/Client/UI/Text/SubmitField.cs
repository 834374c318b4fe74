namespace Brelta.Client;

/// <summary>A field whose text is sent with Enter, after which the player writes on. Leaving it keeps the draft.</summary>
public sealed class SubmitField : TextField
{
    public Action? Submitted { get; set; }

    protected override bool OnKeys(InputEvent input)
    {
        if (input is not KeyDown { Key: Key.Enter })
            return input is not KeyDown { Key: Key.Back } && base.OnKeys(input);
        Submitted?.Invoke();
        return true;
    }
}

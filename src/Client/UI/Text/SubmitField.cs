namespace Brelta.Client;

/// <summary>A field whose text is sent with Enter, after which the player writes on. Leaving it keeps the draft.</summary>
public class SubmitField : TextField
{
    /// <summary>What Enter does. Without it, this is a field like any other.</summary>
    public Action? Submitted { get; set; }

    protected override bool OnKeys(InputEvent input)
    {
        if (Submitted is null)
            return base.OnKeys(input);
        if (input is not KeyDown { Key: Key.Enter })
            return input is not KeyDown { Key: Key.Back } && base.OnKeys(input);
        Submitted();
        return true;
    }
}

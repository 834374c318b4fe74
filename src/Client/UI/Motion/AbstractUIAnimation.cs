namespace Brelta.Client;

/// <summary>How a part of a screen comes and goes. The tasks end with the motion.</summary>
[Spare]
public abstract class AbstractUIAnimation : Node
{
    protected AbstractUIAnimation() => Floats = true;

    public abstract Task Play();

    public abstract Task Exit();

    /// <summary>Plays for those who don't wait for the end.</summary>
    public void VoidPlay() => Run(Play);

    public void VoidPlayExit() => Run(Exit);
}

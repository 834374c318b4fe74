namespace Brelta.Client;

/// <summary>A seat has to go to jail.</summary>
public abstract class JailPanel : GameUIPopup
{
    /// <summary>Shows itself for some seconds and then sends the seat off.</summary>
    public abstract void LandOnTile(Action payAction, float stay);
}

namespace Brelta.Client;

/// <summary>Announces a discount by stamping it onto its tile.</summary>
public sealed class TileDiscountPanel : GameUIPopup
{
    Action? completed;

    /// <summary>Tells once when the announcement is over, however it ends.</summary>
    public void ShowForTile(Tile? tile, Action onComplete)
    {
        Complete();
        completed = onComplete;
        if (tile is not null)
            Open();
        Close();
    }

    public override void Close()
    {
        base.Close();
        Complete();
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        Complete();
    }

    void Complete()
    {
        var call = completed;
        completed = null;
        call?.Invoke();
    }
}

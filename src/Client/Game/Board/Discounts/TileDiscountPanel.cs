namespace Brelta.Client;

/// <summary>Announces a discount: a stamp comes down on the tile.</summary>
public sealed class TileDiscountPanel : GameUIPopup
{
    readonly TileDiscountPanelAnimation panelAnimation;
    Action? completed;

    public TileDiscountPanel() => panelAnimation = Add(new TileDiscountPanelAnimation());

    /// <summary>Tells once when the announcement is over, however it ends: the turns wait for it.</summary>
    public void ShowForTile(Tile? tile, Action onComplete)
    {
        Complete();
        completed = onComplete;
        if (tile is null)
        {
            Complete();
            return;
        }

        Open();
        panelAnimation.Play(tile, Close);
    }

    public override void Close()
    {
        base.Close();
        Complete();
    }

    protected override void OnDisabled() => Complete();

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

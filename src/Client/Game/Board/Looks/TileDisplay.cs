namespace Brelta.Client;

/// <summary>How a tile looks. It is told what to show and decides nothing; its parts are made when they are first needed.</summary>
public sealed partial class TileDisplay : Node
{
    TileMarkVisual? mark;

    /// <summary>The colour that the mark was last given; none for the bank's.</summary>
    public PlayerColorType CurrentOwnerMarkColor { get; private set; }

    public void UpdateUI(TileConfig config) => Redraw();

    public TileMarkVisual EnsureTileMark() => mark ??= Insert(0, new TileMarkVisual(new(0, -20)));

    public void UpdateColor(PlayerColorType color)
    {
        CurrentOwnerMarkColor = color;
        EnsureTileMark();
    }

    public void EnsureOwnerMarkVisible() => EnsureTileMark().Put(isOwned: true);

    public void EnsureOwnerMarkHidden() => EnsureTileMark().Put(isOwned: false);

    public void PlayOwnTransform(Action? onComplete, bool playAudio)
    {
        if (playAudio)
            AudioManager.Play("GetTile");
        EnsureTileMark().Move(isOwned: true, onComplete);
    }

    public void PlayDisownTransform(Action? onComplete) => EnsureTileMark().Move(isOwned: false, onComplete);

    public bool IsOwnerMarkVisuallyUnowned => !IsOwnerMarkAtOwnedPose;

    public bool IsOwnerMarkAtOwnedPose => mark is { IsAtOwnedPose: true };

    public bool IsOwnerMarkMoveTweenActive => mark is { IsMoving: true };

    public bool IsBankOwnerMarkVisuallyShowing => IsOwnerMarkAtOwnedPose && CurrentOwnerMarkColor == PlayerColorType.None;

    /// <summary>The mark of a complete group pulses and shines.</summary>
    public void SetBoosterLook(bool active) { }

    public void UpdateDevelopment(int houseCount, bool hasHotel) { }

    public void ResetDevelopmentVisualState() { }

    public void ShowDestination(bool isActive, PlayerColorType color) { }

    public void SetJailBars(bool locked) { }

    public void SetOccupancyLight(bool isOn) { }

    public void SetPawnPrintColor(PlayerColorType color) { }

    public void PlayStep() { }

    public void SetBroughtToFront(bool isFront) { }
}

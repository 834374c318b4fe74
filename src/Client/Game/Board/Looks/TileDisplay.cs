using System.Numerics;

namespace Brelta.Client;

/// <summary>How a tile looks. It is told what to show and decides nothing; its parts are made when they are first needed.</summary>
public sealed partial class TileDisplay : Node
{
    readonly Tile tile;
    readonly BoardSide side;
    readonly TileFace face;
    TileMarkVisual? tileMarkInstance;
    PawnPrintEffect? pawnPrintEffect;
    ShowDestinationEffect? showDestinationEffect;
    TutorialTarget? destinationTarget;
    PisonBarAnimation? prisonBarAnimation;
    OccupancyLight? occupancyLight;

    public TileDisplay(Tile tile, BoardSide side, bool isCorner)
    {
        this.tile = tile;
        this.side = side;
        Outward = !isCorner ? -side.Inward()
            : side is BoardSide.Bottom or BoardSide.Left ? Vector2.Zero
            : new Vector2(0, -1);
        face = Add(new TileFace(tile, side, isCorner));
        Pressed = tile.HandleTileClick;
        // Also above the popups, which are read in their own direction.
        Direction = Direction.LeftToRight;
    }

    /// <summary>From its pawns to the edge of the board beside them; zero where they stand at none.</summary>
    public Vector2 Outward { get; }

    /// <summary>Zero unless it lies beside a corner.</summary>
    public Vector2 AwayFromCorner { get; init; }

    /// <summary>Its marks, tags and buildings hang over the inner edge, and are it, too.</summary>
    protected override bool Covers(Vector2 point) =>
        base.Covers(point) || Children.Any(child => child is TileMarkVisual or TileScaleVisual && IsSeenAt(child, point));

    protected override void OnEnabled()
    {
        LocalizationManager.LanguageChanged += OnLanguageChanged;
        face.Refresh();
    }

    protected override void OnDisabled() => LocalizationManager.LanguageChanged -= OnLanguageChanged;

    void OnLanguageChanged(Language language) => face.Refresh();

    /// <summary>The colour that the mark was last given; none for the bank's.</summary>
    public PlayerColorType CurrentOwnerMarkColor => tileMarkInstance?.Seat ?? PlayerColorType.None;

    /// <summary>The owner's mark, made when it is first needed. It lies under the face, from where it comes out.</summary>
    TileMarkVisual EnsureTileMark() => tileMarkInstance ??=
        Insert(0, new TileMarkVisual(side) { Alpha = AlphaOfSignsBeside, Changed = ShowOwnerOnFace });

    void ShowOwnerOnFace() => face.Owner = tileMarkInstance is { IsOut: true } mark ? mark.Color : null;

    public void UpdateColor(PlayerColorType color) => EnsureTileMark().Seat = color;

    public void EnsureOwnerMarkVisible() => EnsureTileMark().Put(isOwned: true);

    public void EnsureOwnerMarkHidden() => tileMarkInstance?.Put(isOwned: false);

    /// <summary>Ends the mark's motion before the tile shows something else, so that nothing late changes it again.</summary>
    public void EndOwnerMarkMove() => tileMarkInstance?.Interrupt();

    public void PlayOwnTransform(Action? onComplete, bool playAudio)
    {
        if (playAudio)
            AudioManager.Play("GetTile");
        EnsureTileMark().Move(isOwned: true, onComplete);
    }

    public void PlayDisownTransform(Action? onComplete) => EnsureTileMark().Move(isOwned: false, onComplete);

    public bool IsOwnerMarkVisuallyUnowned => !IsOwnerMarkAtOwnedPose;

    public bool IsOwnerMarkAtOwnedPose => tileMarkInstance is { IsAtOwnedPose: true };

    public bool IsOwnerMarkMoveTweenActive => tileMarkInstance is { IsMoving: true };

    public bool IsBankOwnerMarkVisuallyShowing => IsOwnerMarkAtOwnedPose && CurrentOwnerMarkColor == PlayerColorType.None;

    /// <summary>The mark of a complete group pulses and shines.</summary>
    public void SetShineActive(bool isActive)
    {
        if (isActive || tileMarkInstance is { IsShining: true })
            EnsureTileMark().Pulse(isActive);
    }

    public void ShowDestination(bool isActive, PlayerColorType color)
    {
        destinationTarget?.Active = isActive;
        if (!isActive)
        {
            showDestinationEffect?.SetActive(false);
            return;
        }

        showDestinationEffect ??= Add(new ShowDestinationEffect());
        destinationTarget ??= Add(new TutorialTarget(TutorialTargetKeys.Destination));
        showDestinationEffect.Seat = color;
        showDestinationEffect.SetActive(true);
    }

    public void SetJailBars(bool isLocked)
    {
        prisonBarAnimation ??= tile.container.Add(new PisonBarAnimation());
        if (isLocked)
            prisonBarAnimation.OpenDoorPrison();
        else
            prisonBarAnimation.CloseDoorPrison();
    }

    /// <summary>Makes room on the tile for so many pawns.</summary>
    public void ShowPawns(int count)
    {
        face.Pawns = count;
        liftedPawns?.Refresh();
    }

    public void SetOccupancyLight(bool isOn) => (occupancyLight ??= Add(new OccupancyLight())).IsOn = isOn;

    /// <summary>A pawn of this seat steps on it.</summary>
    public void PlayStep(PlayerColorType color)
    {
        pawnPrintEffect ??= Add(new PawnPrintEffect());
        pawnPrintEffect.SetColor(color);
        pawnPrintEffect.Play();
        Host.Tweens.Kill(face);
        face.Scale = Vector2.One;
        face.PunchScale(-0.05f, 0.25, vibrato: 4);
    }
}

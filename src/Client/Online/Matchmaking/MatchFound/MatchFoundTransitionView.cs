using System.Numerics;

namespace Brelta.Client;

/// <summary>
/// The door between the home screen and a match. Its four pieces slide shut in the players' colours, the players take their
/// corners, a stamp seals it, and it opens on the board. Each step is played when it is called.
/// </summary>
public sealed class MatchFoundTransitionView : Node
{
    public const double HeaderMoveDuration = 0.45;
    public const double PiecesJoinDuration = 0.55;
    public const double ProfileEnterDuration = 0.4;
    public const double ProfileEnterStagger = 0.12;
    public const double WoodsScaleDuration = 0.35;
    public const double StampDuration = 0.22;
    public const double DisassembleDuration = 0.5;

    const string PiecesCloseSound = "DoorWhoosh", PiecesOpenSound = "DoorWhoosh", ProfileSweepSound = "FastSwipe", StampSound = "Stamp";
    const float StampPeakScale = 2.2f;
    const float StampSettleScale = 1.2f;
    const float FallOffScreenYOffset = 2600;

    /// <summary>Where pieces and players wait beside the screen, and how much further they go when the door opens.</summary>
    const float PieceOffScreenOffset = 2200;
    const float DisassembleExtraSlide = 1800;

    readonly Dictionary<HolderPosition, DoorPiece> pieces = [];
    readonly Dictionary<HolderPosition, MatchFoundTransitionProfileHolder> profiles = [];
    readonly MatchStamp stampRoot = new() { Place = Place.Center(380, 380), Active = false };
    MatchFoundTransitionMode mode;

    public MatchFoundTransitionView()
    {
        // The corners belong to the table, which never mirrors.
        Direction = Direction.LeftToRight;
        foreach (var corner in MatchFoundTransitionDataFactory.CornerPositions)
            pieces[corner] = Add(new DoorPiece(corner));
        foreach (var corner in MatchFoundTransitionDataFactory.CornerPositions)
            profiles[corner] = Add(new MatchFoundTransitionProfileHolder(corner) { Place = CornerPlace(corner) });
        Add(stampRoot);
        ResetAllToPreTransitionState();
    }

    static Place CornerPlace(HolderPosition corner) =>
        Place.Anchored(corner.IsLeft() ? 0.25f : 0.75f, corner.RequiresTopCornerMirror() ? 0.18f : 0.835f, 480, 430);

    static Vector2 Aside(HolderPosition corner, float distance) => new(corner.IsLeft() ? -distance : distance, 0);

    /// <summary>Puts all parts beside the screen, for them to come in from there.</summary>
    public void PrepareHiddenLayout(MatchFoundTransitionMode layout)
    {
        mode = layout;
        ResetAllToPreTransitionState();
    }

    public void ResetAllToPreTransitionState()
    {
        foreach (var corner in MatchFoundTransitionDataFactory.CornerPositions)
            pieces[corner].Offset = profiles[corner].Offset = Aside(corner, PieceOffScreenOffset);
        stampRoot.Active = false;
    }

    /// <summary>Paints the door for these players and lets them load what they show.</summary>
    public async Task ConfigureAsync(GameMode gameMode, IReadOnlyList<GamePlayerInfo> seats)
    {
        PrepareHiddenLayout(MatchFoundTransitionDataFactory.ResolveMode(gameMode, seats.Count));
        stampRoot.Show(GameModeVisualLibrary.Shipped.GetVisuals(gameMode, GameModeDifficultyRules.GetDefaultDifficulty(gameMode), seats.Count));
        var players = MatchFoundTransitionDataFactory.OrderForLocalBottomLeft(MatchFoundTransitionDataFactory.FromGamePlayers(seats, mode), mode);
        List<Task> loads = [];
        foreach (var (index, corner) in MatchFoundTransitionDataFactory.CornerPositions.Index())
        {
            loads.Add(SetProfileSlotAsync(corner, players.ElementAtOrDefault(index)));
            // Two players share the door: the lower half is one's, the upper half the other's.
            var painter = mode != MatchFoundTransitionMode.TwoPlayer ? index
                : corner.RequiresTopCornerMirror() ? 2
                : 0;
            if (players.ElementAtOrDefault(painter) is { } player)
                pieces[corner].Tone = Tone.Of(player.Color);
        }

        await Task.WhenAll(loads);
    }

    /// <summary>Fills a corner; without a player it stays empty.</summary>
    public Task SetProfileSlotAsync(HolderPosition corner, MatchFoundPlayerSlotData? player)
    {
        profiles[corner].SetActiveSlot(player is not null);
        return profiles[corner].BindAsync(player);
    }

    /// <summary>The badge of the lobby comes down into the middle and becomes the stamp. Without a lobby the stamp is simply there.</summary>
    public async Task AnimateMatchmakingBadgeHandoffAsync(Node? lobbyBadge)
    {
        if (lobbyBadge.IsAlive())
        {
            AudioManager.Play(PiecesCloseSound);
            Host.Tweens.Kill(lobbyBadge);
            await lobbyBadge.MoveTo(lobbyBadge.OffsetAt(ScreenRect.Center) with { X = lobbyBadge.Offset.X }, HeaderMoveDuration, Ease.OutBack);
            lobbyBadge.Active = false;
        }

        ShowStampRootAtAssembled();
    }

    void ShowStampRootAtAssembled()
    {
        stampRoot.Active = true;
        stampRoot.Offset = Vector2.Zero;
        stampRoot.WoodsRoot.Scale = Vector2.Zero;
        stampRoot.Scale = new Vector2(0.4f);
        stampRoot.ScaleTo(1, 0.25, Ease.OutBack);
    }

    public async Task PlayAssembleAsync() =>
        await Together(pieces.Values.Select(piece => piece.MoveTo(Vector2.Zero, PiecesJoinDuration, Ease.InBack)));

    /// <summary>The opponents first: who plays at this device is the last to arrive.</summary>
    IEnumerable<HolderPosition> GetProfileEnterSequence() => mode == MatchFoundTransitionMode.FourPlayer
        ? [HolderPosition.TopRight, HolderPosition.TopLeft, HolderPosition.BottomRight, HolderPosition.BottomLeft]
        : [HolderPosition.TopRight, HolderPosition.BottomLeft, HolderPosition.TopLeft, HolderPosition.BottomRight];

    public async Task PlayProfilesEnterAsync()
    {
        foreach (var profile in GetProfileEnterSequence().Select(corner => profiles[corner]).Where(profile => profile.Active))
        {
            Enter(profile);
            await Seconds(ProfileEnterStagger);
        }

        await Seconds(ProfileEnterDuration);
    }

    static void Enter(MatchFoundTransitionProfileHolder profile)
    {
        AudioManager.Play(ProfileSweepSound);
        profile.MoveTo(Vector2.Zero, ProfileEnterDuration, Ease.OutBack);
    }

    public async Task PlayStampAsync()
    {
        AudioManager.Play(StampSound);
        await stampRoot.ScaleTo(StampPeakScale, StampDuration, Ease.OutQuad);
        await stampRoot.ScaleTo(StampSettleScale, StampDuration, Ease.InQuad);
        await stampRoot.WoodsRoot.ScaleTo(1, WoodsScaleDuration, Ease.OutBack);
    }

    /// <summary>Lets the closed door be looked at.</summary>
    public async Task Hold(double seconds) => await Seconds(seconds);

    /// <summary>The stamp falls off, and both sides take their players along.</summary>
    public async Task PlayDisassembleAsync()
    {
        AudioManager.Play(PiecesOpenSound);
        List<Tween> motions =
        [
            stampRoot.MoveTo(new(0, FallOffScreenYOffset), DisassembleDuration, Ease.InBack),
            stampRoot.ScaleTo(0, DisassembleDuration, Ease.InBack),
        ];
        foreach (var corner in MatchFoundTransitionDataFactory.CornerPositions)
        {
            var way = Aside(corner, PieceOffScreenOffset + DisassembleExtraSlide);
            motions.Add(pieces[corner].MoveTo(way, DisassembleDuration, Ease.InCubic));
            motions.Add(profiles[corner].MoveTo(way, DisassembleDuration, Ease.InCubic));
        }

        await Together(motions);
    }

    static async Task Together(IEnumerable<Tween> motions)
    {
        foreach (var motion in motions.ToList())
            await motion;
    }
}

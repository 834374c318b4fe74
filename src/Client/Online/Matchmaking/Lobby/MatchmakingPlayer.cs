using System.Numerics;

namespace Brelta.Client;

/// <summary>One seat of the lobby: a card that lies face down, with a way to invite a friend, until somebody takes it.</summary>
public sealed class MatchmakingPlayer : Node
{
    public const float CardWidth = 410, CardHeight = 455;

    const double HalfFlipSeconds = 0.25;
    const float FlipTilt = 35;

    public readonly Button addButton = new("matchmaking.invite", Tone.Gold, "icon-account-plus", ButtonSize.Small) { Place = Place.BottomCenter(250, 96, y: 56) };

    readonly LobbyCardBack cardBack = new();
    readonly Card cardFront;
    readonly AvatarHolder avatarHolder = new(250);
    readonly TextPrefab nametext = new(fontSize: 42) { Weight = Weight.Bold, Align = TextAlign.Center, MinFontSize = Look.Tiny };
    readonly TextPrefab errorText = new(fontSize: Look.Tiny) { Color = Color.White, Align = TextAlign.Center, Wrap = true, Place = Place.Top(80, sides: 36, y: 24) };
    readonly Node fakePlayer = new Avatar("person", 250) { Place = Place.Center(250, 250), Active = false };
    readonly Badge friendLevelUnlockNotif = new() { Active = false };
    readonly LevelLock invitePadlock = new() { Place = Place.TopEnd(92, 50, -40, -30) };

    public MatchmakingPlayer(Tone tone)
    {
        avatarHolder.Ring = tone.Body.Bottom;
        nametext.Place = Place.Bottom(80, sides: 4, y: 8);
        avatarHolder.Place = Place.TopCenter(250, 250, y: 34);
        cardFront = new Card(new Node { Children = [avatarHolder, nametext] }) { Active = false };
        addButton.Icon!.Tint = Tone.Gold.Text;
        addButton.PressedAsync = Invite;
        addButton.Add(friendLevelUnlockNotif, invitePadlock);
        cardBack.Add(fakePlayer, errorText, addButton);
        Add(cardBack, cardFront);
    }

    /// <summary>The real player whom the card shows.</summary>
    public GamePlayerInfo? Seat { get; private set; }

    public bool IsAssigned => Seat is not null;

    public string? PlayerId => Seat?.playerInfo.UserId;

    public bool ShowsFakePlayer => fakePlayer.Active;

    static AllData Data => ServiceLocator.Get<AllData>();

    static int LevelToInvite => ServiceLocator.Get<StaticData>().friendInviteMinRequieredLevel;

    public void SetCard(GamePlayerInfo? seat)
    {
        // A seat without avatar or frame is refused, and the card keeps what it showed before. The
        // error stands on the back, so it is seen only while the card lies face down.
        if (seat is not { avatarConfig: { } avatar, frameConfig: { } frame })
        {
            Log.Error(nameof(MatchmakingPlayer), $"SetCard: {(seat is null ? "info" : "avatarConfig or frameConfig")} is null");
            errorText.SetLocalizedText(seat is null ? "matchmaking.player_not_found" : "matchmaking.player_looks_missing");
            return;
        }

        // The same seat can be set again without starting another flip.
        if (seat == Seat)
            return;
        // Has to come before Seat is filled, since IsAssigned reads it. When one player replaces
        // another, the front changes without a flip.
        if (!IsAssigned)
            FlipCard(toFront: true);
        Seat = seat;
        fakePlayer.Active = false;
        errorText.SetText("");
        nametext.SetPlayerText(seat.playerInfo.playerName);
        avatarHolder.ApplyPlayerInfo(seat.playerInfo, avatar.face, frame.face);
        avatarHolder.Level = seat.playerInfo.level;
        InactiveAddButton();
    }

    public void ResetCard(bool keepAddButtonHidden)
    {
        // Emptied so that the next SetCard turns the card over again, even for the same player.
        Seat = null;
        ShowAddButton(!keepAddButtonHidden);
        FlipCard(toFront: false);
    }

    [Spare]
    public void ActiveAddButton() => ShowAddButton(true);

    public void InactiveAddButton() => ShowAddButton(false);

    void ShowAddButton(bool isShown)
    {
        // The star goes by the button: it sits at 172 while the button shows, and otherwise in the
        // middle of the card.
        addButton.Active = cardBack.MakesRoomBelow = isShown;
        RefreshFriendLevelUnlockIndicator();
    }

    /// <summary>
    /// The badge needs a visible button as well as a pending notice. The padlock follows the
    /// player's own level, not that of a friend.
    /// </summary>
    public void RefreshFriendLevelUnlockIndicator()
    {
        friendLevelUnlockNotif.Active = addButton.Active && Data.IsLevelUnlockNotifPending(GameFeature.FriendGame);
        invitePadlock.Compare(Data.thisPlayer?.level, LevelToInvite);
    }

    public void ActivateFakePlayer()
    {
        AudioManager.Play("MatchmakingDing");
        fakePlayer.Active = true;
        // Starts from nothing, so that the figure pops up along with the sound.
        fakePlayer.Scale = Vector2.Zero;
        fakePlayer.ScaleTo(1, 0.3, Ease.OutBack);
    }

    /// <summary>Turns the card over: one face turns away until only its edge is seen, and the other turns in from there.</summary>
    void FlipCard(bool toFront)
    {
        (Node leaving, Node coming) = toFront ? ((Node)cardBack, (Node)cardFront) : (cardFront, cardBack);
        // The leaving face tilts one way and the coming face starts from the opposite tilt, so the
        // movement carries on through the edge. Turning back mirrors it.
        var tilt = toFront ? FlipTilt : -FlipTilt;
        // Both halves of a flip run under this node, so a new flip stops whichever half is still
        // under way.
        Host.Tweens.Kill(this);
        leaving.Active = true;
        coming.Active = false;
        Tween.Value(this, 0, 1, HalfFlipSeconds, share => TurnAway(leaving, share, tilt), Ease.InOutQuad).Then(() =>
        {
            leaving.Active = false;
            coming.Active = true;
            // Puts the coming face on its edge at once; otherwise it could appear in its last pose
            // before the second half sets it.
            TurnAway(coming, 1, -tilt);
            Tween.Value(this, 1, 0, HalfFlipSeconds, share => TurnAway(coming, share, -tilt), Ease.InOutQuad);
        });
    }

    /// <summary>
    /// Share 0 is the face lying flat at full size, and share 1 is its edge: width 0, height about
    /// 0.82 and a turn of 35 for a tilt of 35. Halfway, the width is about 0.71 and the turn 17.5.
    /// </summary>
    static void TurnAway(Node face, float share, float tilt)
    {
        face.Scale = new Vector2(MathF.Cos(share * MathF.PI / 2), MathF.Cos(float.DegreesToRadians(share * tilt)));
        face.Turn = share * tilt;
    }

    async Task Invite()
    {
        Data.ClearLevelUnlockNotif(GameFeature.FriendGame);
        // The level is fetched first, so that a player who has just reached it isn't turned away
        // by an old value.
        await Await(Data.GetThisPlayerData(forceFetch: true, showLoading: false));
        // The button is looked at again because the seat may have been taken during the fetch.
        if (addButton.Active && LevelLock.Check(LevelToInvite, "level.reach_to_invite"))
            await ClientCoordinator.Instance!.OpenPopup<FriendGameRequestPopup>();
    }
}

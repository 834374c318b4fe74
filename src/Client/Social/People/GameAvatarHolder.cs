namespace Brelta.Client;

/// <summary>Who sits on a seat: the player's avatar in a ring of the seat's colour. Its name stands wherever <see cref="nameText"/> is put.</summary>
public sealed class GameAvatarHolder(float size = 140) : AvatarHolder(size)
{
    const double NameColorTweenDuration = 0.25;

    public readonly TextPrefab nameText = new(fontSize: Look.Body) { Weight = Weight.Bold, MinFontSize = Look.Tiny };

    sealed class Latest
    {
        public int Press;
        public PlayerInfo? Pressed;
    }

    /// <summary>False where a press means something else.</summary>
    public bool OpensProfile { get; init; } = true;

    /// <param name="avatarColorOverride">Instead of the seat's own colour.</param>
    public void SetInfo(GamePlayerInfo seat, PlayerColorType? avatarColorOverride = null) => Run(() => SetInfoAsync(seat, avatarColorOverride));

    public Task SetInfoAsync(GamePlayerInfo seat, PlayerColorType? avatarColorOverride = null)
    {
        var player = seat.playerInfo;
        var isBank = GameManager.IsBankOwnerConfig(seat);
        Ring = Look.Of(isBank ? PlayerColorType.None : avatarColorOverride ?? seat.playerColorType);
        nameText.SetPlayerText(isBank ? LocalizationManager.Get("game.bank") : player.playerName);
        if (OpensProfile)
            Pressed = isBank || GameManager.Instance is { IsOnlineOrFakeOnline: false } ? null : () => Run(() => ShowProfile(player));
        if (!isBank && !player.WearsSeatSign())
            return Fill(player, FaceOf(CosmeticItemKind.avatars, player, seat.avatarConfig), FaceOf(CosmeticItemKind.frames, player, seat.frameConfig));

        ClearInfo();
        Face.Picture = isBank ? Host.Content.Picture("bank") : Pawn.SignOf(seat.playerIndex);
        return Task.CompletedTask;
    }

    /// <summary>Opens what is known of somebody at the table. Bots have no profile on the server.</summary>
    public static async Task ShowProfile(PlayerInfo seated, bool isBot = false)
    {
        var isKnown = !string.IsNullOrEmpty(seated.UserId) && !ProfilePopup.IsBotUserId(seated.UserId);
        var latest = Host.Current.Own<Latest>();
        // A finger that was still down when this very profile came doesn't ask for it again.
        if (latest.Pressed == seated && ClientCoordinator.Shown<GameOthersProfilePopup>() is not null)
            return;
        latest.Pressed = seated;
        var press = ++latest.Press;
        var player = (isKnown ? await ServiceLocator.Get<AllData>().GetPlayerInfo(seated.UserId) : null) ?? seated;
        // Another face, or this one again, may have been pressed while the record was on its way.
        if (latest.Press != press || ClientCoordinator.Instance is not { } coordinator)
            return;
        coordinator.ClosePopup<GameOthersProfilePopup>();
        if (await coordinator.OpenPopup<GameOthersProfilePopup>() is not { } popup)
            return;
        if (!isKnown || isBot || player.bot)
            popup.SetBotData(player);
        else
            popup.SetData(player);
    }

    /// <summary>The name of the seat on turn is the darker one.</summary>
    public void SetNameActive(bool isActive)
    {
        var from = nameText.Color;
        var to = isActive ? Look.Ink : Look.SoftInk;
        Host.Tweens.Kill(nameText);
        Tween.Value(nameText, 0, 1, NameColorTweenDuration, share => nameText.Color = Color.Mix(from, to, share));
    }

    public override void Clear()
    {
        base.Clear();
        Ring = Look.Grey;
        nameText.SetText("");
    }
}

namespace Brelta.Client;

/// <summary>Who sits on a seat: the player's avatar in a ring of the seat's colour. Its name stands wherever <see cref="nameText"/> is put.</summary>
public sealed class GameAvatarHolder(float size = 140) : Avatar(null, size)
{
    public readonly TextPrefab nameText = new(fontSize: Look.Body) { Weight = Weight.Bold, MinFontSize = Look.Tiny };

    /// <summary>Counts the fills: what a fill loaded is dropped when a newer one has begun.</summary>
    int fills;

    /// <param name="avatarColorOverride">Instead of the seat's own colour.</param>
    public void SetInfo(GamePlayerInfo seat, PlayerColorType? avatarColorOverride = null) => Run(() => SetInfoAsync(seat, avatarColorOverride));

    public async Task SetInfoAsync(GamePlayerInfo seat, PlayerColorType? avatarColorOverride = null)
    {
        var fill = ++fills;
        var isBank = GameManager.IsBankOwnerConfig(seat);
        Ring = Look.Of(isBank ? PlayerColorType.None : avatarColorOverride ?? seat.playerColorType);
        nameText.SetPlayerText(isBank ? LocalizationManager.Get("game.bank") : seat.playerInfo.playerName);
        var picture = isBank ? Host.Content.Picture("bank") : await PictureOf(seat);
        var frame = isBank || seat.playerInfo.WearsSeatSign() ? null : seat.frameConfig ?? await LookOf(CosmeticItemKind.frames, seat);
        if (fill != fills)
            return;
        Face.Picture = picture;
        WearFrame(frame);
    }

    static async Task<Picture?> PictureOf(GamePlayerInfo seat) =>
        seat.playerInfo.WearsSeatSign() ? Pawn.SignOf(seat.playerIndex) : (seat.avatarConfig ?? await LookOf(CosmeticItemKind.avatars, seat))?.face;

    static Task<CosmeticConfig?> LookOf(CosmeticItemKind kind, GamePlayerInfo seat) =>
        ServiceLocator.Get<AllData>().GetSingleConfig(kind, seat.playerInfo.Equipped(kind), showLoading: false);

    public void Clear()
    {
        fills++;
        Ring = Look.Grey;
        Face.Picture = null;
        Frame = null;
        nameText.SetText("");
    }
}

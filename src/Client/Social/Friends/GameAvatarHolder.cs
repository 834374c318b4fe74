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
        if (fill == fills)
            Face.Picture = picture;
    }

    /// <summary>The first avatar, which everybody has, is the sign of the seat: else players who never chose one would look alike.</summary>
    static async Task<Picture?> PictureOf(GamePlayerInfo seat) => seat.playerInfo.current_avatar > CosmeticForeignAvailability.DefaultCosmeticId
        ? (await AllData.GetSingleConfig(CosmeticItemKind.avatars, seat.playerInfo.current_avatar))?.face
        : Pawn.SignOf(seat.playerIndex);

    public void Clear()
    {
        fills++;
        Ring = Look.Grey;
        Face.Picture = null;
        nameText.SetText("");
    }
}

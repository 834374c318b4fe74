/*
 * Shows a player's avatar in its frame and lays two round marks over the top corners. SetInfo runs
 * SetInfoAsync, which asks FaceOf for both pictures and hands the two tasks to Fill; Fill waits
 * for them and gives the results to ApplyPlayerInfo, which sets the pictures and both marks. Fill
 * and ClearInfo share the counter of fills, so that a slow load can't overwrite a newer state.
 */
namespace Brelta.Client;

/// <summary>A player as others see them: the avatar in its frame, with the marks of a booster and of a ban.</summary>
public class AvatarHolder : Avatar
{
    readonly Mark booster, ban;

    /// <summary>Counts the fills: what a fill loaded is dropped when a newer one has begun.</summary>
    int fills;

    public AvatarHolder(float size = 140) : base(null, size)
    {
        // Both are shares of the holder's size: at 140 a mark is 50.4 wide and its offset is -7.
        var mark = size * 0.36f;
        var beyond = -size * 0.05f;
        booster = Add(new Mark { Name = "Booster", Place = Place.TopEnd(mark, mark, beyond, beyond) });
        ban = Add(new Mark { Name = "Ban", Place = Place.TopStart(mark, mark, beyond, beyond) });
    }

    public void SetInfo(PlayerInfo player) => Run(() => SetInfoAsync(player));

    public Task SetInfoAsync(PlayerInfo player) => Fill(player, FaceOf(CosmeticItemKind.avatars, player), FaceOf(CosmeticItemKind.frames, player));

    protected async Task Fill(PlayerInfo player, Task<Picture?> avatar, Task<Picture?> frame)
    {
        // Taken before the wait. If a second fill begins meanwhile, the first holds 1 while the
        // counter says 2, and its pictures are dropped.
        var fill = ++fills;
        var pictures = await Await(Task.WhenAll(avatar, frame));
        if (fill == fills)
            ApplyPlayerInfo(player, pictures[0], pictures[1]);
    }

    /// <summary>
    /// A config passed as known saves the lookup. Without any config the result is null, which
    /// ApplySprites takes as "keep the picture that is there".
    /// </summary>
    protected static async Task<Picture?> FaceOf(CosmeticItemKind kind, PlayerInfo player, CosmeticConfig? known = null) =>
        (known ?? await ServiceLocator.Get<AllData>().GetSingleConfig(kind, player.Equipped(kind), showLoading: false))?.face;

    public void ApplyPlayerInfo(PlayerInfo player, Picture? avatar, Picture? frame)
    {
        ApplySprites(player.isAdmin ? Host.Content.Picture("admin-avatar") : avatar, frame);
        // While a booster is active, a type other than 2 or 3 gets the high-voltage icon.
        booster.Show(!player.IsBoosterActive ? null : player.boosterType switch { 3 => "rocket", 2 => "fire", _ => "high-voltage" });
        ban.Show(player.IsBannedActive ? "prohibited" : null);
    }

    /// <summary>Shows an avatar and a frame that the player is only trying on.</summary>
    public void ApplyCosmeticPreview(Picture? avatar, Picture? frame)
    {
        booster.Active = ban.Active = false;
        ApplySprites(avatar, frame);
    }

    /// <summary>A missing picture leaves what was there.</summary>
    public void ApplySprites(Picture? avatar, Picture? frame)
    {
        Face.Picture = avatar ?? Face.Picture;
        if (frame is not null)
            Frame = new Image { Picture = frame };
    }

    public void ClearInfo()
    {
        // Counts as a newer fill, so a load still under way can't bring the player back.
        fills++;
        booster.Active = ban.Active = false;
        Face.Picture = null;
        Frame = null;
    }

    public virtual void Clear() => ClearInfo();

    [Spare]
    public void SetColor(Color? color)
    {
        Face.Tint = color;
        (Frame as Image)?.Tint = color;
    }

    sealed class Mark : Node
    {
        Picture? icon;

        public Mark() => Active = false;

        /// <param name="picture">Null hides it.</param>
        public void Show(string? picture)
        {
            icon = picture is null ? null : Host.Content.Picture(picture);
            Active = picture is not null;
            Redraw();
        }

        /// <summary>
        /// The icon is taken as present: Active turns true only in Show, in the call that also
        /// fetches the picture.
        /// </summary>
        protected override void Draw(Painter painter)
        {
            painter.Circle(Size / 2, Size.X / 2, Look.Night);
            painter.Circle(Size / 2, Size.X * 0.44f, Color.White);
            painter.Picture(icon!, Area.Grown(-Size.X * 0.16f));
        }
    }
}

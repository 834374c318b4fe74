/*
 * Fills a node with a player's name, avatar, frame, banner and logo. SetDataAsync shows the name
 * at once and the rest when all four cosmetics have loaded; the generation number then tells it
 * whether it is still the newest fill. A name from UpdateName takes precedence over the record's
 * until both agree. Clear raises the generation too, so a load under way cannot fill the emptied
 * holder again.
 */
namespace Brelta.Client;

/// <summary>A player's name on their banner, with avatar and logo.</summary>
public sealed class ProfileHolder : Node
{
    const float AvatarSize = 148;
    const float BannerHeight = 104;

    readonly Avatar avatarHolder = new(null, AvatarSize) { Place = Place.TopStart(AvatarSize, AvatarSize) };
    readonly TextPrefab nameText = new(fontSize: 40) { Weight = Weight.Bold, Color = Color.White, Grow = 1, MinFontSize = Look.Tiny };
    readonly Image logo = new() { Width = 64, Height = 64 };
    readonly Strip banner = new() { Place = Place.TopStart(0, BannerHeight) };

    /// <summary>Counts the fills: what a fill loaded is dropped when a newer one has begun.</summary>
    int setDataGeneration;

    /// <summary>A new name that the server may not know yet.</summary>
    string? pendingDisplayName;

    public ProfileHolder()
    {
        (Width, Height) = (470, AvatarSize);
        // The banner begins under the avatar's middle, 148 / 2 = 74 from the left; (148 - 104) / 2
        // = 22 above and below leave it its height of 104.
        banner.Place = Place.Fill(AvatarSize / 2, (AvatarSize - BannerHeight) / 2, 0, (AvatarSize - BannerHeight) / 2);
        // The avatar covers the first 74 units of the banner, so the name starts 20 beyond that.
        banner.Add(new Row { Gap = 12, Padding = new Edges(AvatarSize / 2 + 20, 0, 26, 0), Children = [nameText, logo] });
        Add(banner, avatarHolder);
    }

    public void SetData(PlayerInfo? player) => Run(() => SetDataAsync(player));

    public async Task SetDataAsync(PlayerInfo? player)
    {
        if (player is null)
        {
            Clear();
            return;
        }

        var generation = ++setDataGeneration;
        ApplyDisplayName(generation, player.playerName);
        var avatar = AllData.GetSingleConfig(CosmeticItemKind.avatars, player.current_avatar);
        var frame = AllData.GetSingleConfig(CosmeticItemKind.frames, player.current_frame);
        var newBanner = AllData.GetSingleConfig(CosmeticItemKind.banners, player.current_banner);
        var newLogo = AllData.GetSingleConfig(CosmeticItemKind.logos, player.current_logo);
        // All four loads have been started by now, so they overlap, and each Result can be read
        // below without blocking.
        await Task.WhenAll(avatar, frame, newBanner, newLogo);
        if (IsDestroyed || generation != setDataGeneration)
            return;

        Show(avatar.Result, frame.Result, newBanner.Result, newLogo.Result);
        avatarHolder.Level = player.level;
        // UpdateName leaves the generation alone, so a name may have become pending during the
        // loads; this second call takes it into account.
        ApplyDisplayName(generation, player.playerName);
    }

    /// <summary>Shows how cosmetics would look, whoever is shown.</summary>
    public async Task SetCosmeticPreviewAsync(int avatarId, int frameId, int bannerId, int logoId, bool clearName)
    {
        Show(
            await AllData.GetSingleConfig(CosmeticItemKind.avatars, avatarId),
            await AllData.GetSingleConfig(CosmeticItemKind.frames, frameId),
            await AllData.GetSingleConfig(CosmeticItemKind.banners, bannerId),
            await AllData.GetSingleConfig(CosmeticItemKind.logos, logoId));
        avatarHolder.Level = null;
        if (clearName)
            nameText.SetText("");
    }

    void Show(CosmeticConfig? avatar, CosmeticConfig? frame, CosmeticConfig? newBanner, CosmeticConfig? newLogo)
    {
        // A missing config has a fallback for each part: no picture, a gold ring, a glass banner.
        // Clear relies on this when it passes four nulls.
        avatarHolder.Face.Picture = avatar?.face;
        avatarHolder.Ring = frame?.Color.Bottom ?? Look.Gold;
        banner.Color = newBanner?.Color ?? Look.Glass;
        logo.Picture = newLogo?.face;
    }

    public void Clear()
    {
        pendingDisplayName = null;
        setDataGeneration++;
        Show(null, null, null, null);
        avatarHolder.Level = null;
        nameText.SetText("");
    }

    /// <summary>Shows a new name at once and keeps it until the server's record has it too.</summary>
    public void UpdateName(string newName)
    {
        pendingDisplayName = newName;
        nameText.SetText(newName);
    }

    void ApplyDisplayName(int generation, string? serverName)
    {
        if (generation != setDataGeneration)
            return;
        // With "Ann" pending, a record that says "Bob" still shows Ann and leaves her pending; a
        // record that says "Ann" ends that, and later records decide again. If neither name is
        // given, the old text stays.
        var name = string.IsNullOrEmpty(pendingDisplayName) ? serverName : pendingDisplayName;
        if (string.IsNullOrEmpty(name))
            return;
        nameText.SetText(RichText.Escape(name));
        if (serverName == pendingDisplayName)
            pendingDisplayName = null;
    }

    sealed class Strip : Node
    {
        public Brush Color { get; set { field = value; Redraw(); } } = Look.Glass;

        protected override void Draw(Painter painter)
        {
            var area = new Rect(0, 0, Size.X, Size.Y);
            painter.Fill(area, Color, Size.Y / 2);
            painter.Fill(area, Look.DeepNight.Fade(0.45f), Size.Y / 2);
        }
    }
}

namespace Brelta.Client;

/// <summary>A player's name on their banner, with avatar and logo.</summary>
public sealed class ProfileHolder : Node
{
    const float AvatarSize = 148;
    const float UprightAvatarSize = 256;
    const float BannerHeight = 104;

    readonly AvatarHolder avatarHolder;
    readonly TextPrefab nameText = new(fontSize: 40) { Weight = Weight.Bold, Color = Color.White, Grow = 1, MinFontSize = Look.Tiny };
    readonly Image logo = new() { Width = 64, Height = 64 };
    readonly Strip banner = new() { Fit = Fit.Cover, Radius = BannerHeight / 2 };

    /// <summary>Counts the fills: what a fill loaded is dropped when a newer one has begun.</summary>
    int setDataGeneration;

    /// <summary>A new name that the server may not know yet.</summary>
    string? pendingDisplayName;

    /// <param name="upright">A large avatar above the banner, not a small one beside it.</param>
    public ProfileHolder(bool upright = false)
    {
        avatarHolder = new AvatarHolder(upright ? UprightAvatarSize : AvatarSize);
        var besideBanner = new Edges(AvatarSize / 2 + 20, 0, 26, 0);
        if (upright)
        {
            // A worn frame reaches beyond the avatar, and must not cover the name.
            Width = 460;
            Height = UprightAvatarSize + 30 + BannerHeight;
            avatarHolder.Place = Place.TopCenter(UprightAvatarSize, UprightAvatarSize, y: 6);
            banner.Place = Place.Bottom(BannerHeight);
            nameText.Align = TextAlign.Center;
            nameText.FontSize = 50;
            besideBanner = new Edges(30, 0);
        }
        else
        {
            Width = 470;
            Height = AvatarSize;
            avatarHolder.Place = Place.TopStart(AvatarSize, AvatarSize);
            banner.Place = Place.Fill(AvatarSize / 2, (AvatarSize - BannerHeight) / 2, 0, (AvatarSize - BannerHeight) / 2);
        }

        banner.Add(new Row { Gap = 12, Padding = besideBanner, Children = [nameText, logo] });
        Add(banner, avatarHolder);
    }

    /// <summary>The seat, when shown in a match: bots and guests of this device take their looks from it.</summary>
    public (int Index, PlayerColorType Color)? Seat { get; set; }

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
        var avatar = LookOf(CosmeticItemKind.avatars, player.current_avatar);
        var frame = LookOf(CosmeticItemKind.frames, player.current_frame);
        var newBanner = LookOf(CosmeticItemKind.banners, player.current_banner);
        var newLogo = LookOf(CosmeticItemKind.logos, player.current_logo);
        await Task.WhenAll(avatar, frame, newBanner, newLogo);
        if (IsDestroyed || generation != setDataGeneration)
            return;

        Show(player, avatar.Result, frame.Result, newBanner.Result, newLogo.Result);
        if (Seat is { } seat && player.WearsSeatSign())
            ShowSeat(seat.Index, Tone.Of(seat.Color));
        avatarHolder.Level = player.level > 0 ? player.level : null;
        ApplyDisplayName(generation, player.playerName);
    }

    /// <summary>Shows these cosmetics in place of the player's own.</summary>
    public async Task SetCosmeticPreviewAsync(int avatarId, int frameId, int bannerId, int logoId, bool clearName)
    {
        Show(
            wearer: null,
            await LookOf(CosmeticItemKind.avatars, avatarId, asWorn: false),
            await LookOf(CosmeticItemKind.frames, frameId, asWorn: false),
            await LookOf(CosmeticItemKind.banners, bannerId, asWorn: false),
            await LookOf(CosmeticItemKind.logos, logoId, asWorn: false));
        avatarHolder.Level = null;
        if (clearName)
            nameText.SetText("");
    }

    /// <param name="asWorn">Abroad, some of what is worn is shown as something else.</param>
    static Task<CosmeticConfig?> LookOf(CosmeticItemKind kind, int id, bool asWorn = true) => ServiceLocator.Get<AllData>().GetSingleConfig(kind, id, showLoading: false, applyForeignRemap: asWorn);

    void Show(PlayerInfo? wearer, CosmeticConfig? avatar, CosmeticConfig? frame, CosmeticConfig? newBanner, CosmeticConfig? newLogo)
    {
        avatarHolder.ClearInfo();
        if (wearer is null)
            avatarHolder.ApplyCosmeticPreview(avatar?.face, frame?.face);
        else
            avatarHolder.ApplyPlayerInfo(wearer, avatar?.face, frame?.face);
        AssignBanner(newBanner?.face);
        AssignLogo(newLogo?.face);
    }

    public void AssignBanner(Picture? picture) => (banner.Picture, banner.Color) = (picture, Look.Glass);

    public void AssignLogo(Picture? picture) => (logo.Picture, logo.Active) = (picture, picture is not null);

    void ShowSeat(int index, Tone tone)
    {
        avatarHolder.Face.Picture = Pawn.SignOf(index);
        banner.Picture = null;
        banner.Color = tone.Edge;
        logo.Active = false;
    }

    public void Clear()
    {
        pendingDisplayName = null;
        setDataGeneration++;
        Show(null, null, null, null, null);
        avatarHolder.Level = null;
        nameText.SetText("");
    }

    /// <summary>Shows a new name at once and keeps it until the server's record has it too.</summary>
    public void UpdateName(string newName)
    {
        pendingDisplayName = newName;
        nameText.SetPlayerText(newName);
    }

    void ApplyDisplayName(int generation, string? serverName)
    {
        if (generation != setDataGeneration)
            return;
        var name = string.IsNullOrEmpty(pendingDisplayName) ? serverName : pendingDisplayName;
        if (string.IsNullOrEmpty(name))
            return;
        nameText.SetPlayerText(name);
        if (serverName == pendingDisplayName)
            pendingDisplayName = null;
    }

    sealed class Strip : Image
    {
        public Brush Color { get; set { field = value; Redraw(); } } = Look.Glass;

        protected override void Draw(Painter painter)
        {
            painter.Fill(Area, Color, Size.Y / 2);
            painter.Fill(Area, Look.DeepNight.Fade(0.45f), Size.Y / 2);
            base.Draw(painter);
        }
    }
}

using System.Numerics;

namespace Brelta.Client;

/// <summary>The lit ground on which a cosmetic is shown, in the colours of its rarity.</summary>
public sealed class Showcase : Node
{
    static readonly Dictionary<RareVal, Brush> grounds = new()
    {
        [RareVal.Common] = new(Color.Parse("#B9D6F5"), Color.Parse("#7FA6D6")),
        [RareVal.Special] = new(Color.Parse("#35B8C4"), Color.Parse("#0B7489")),
        [RareVal.Rare] = new(Color.Parse("#B36BF2"), Color.Parse("#6A2DB5")),
        [RareVal.Legendary] = new(Color.Parse("#FFB52E"), Color.Parse("#C4560F")),
    };

    readonly TextPrefab rarityText = new(fontSize: Look.Small) { Weight = Weight.Bold, Align = TextAlign.Center };
    readonly Plate rarityPlate;
    readonly Shine legendaryEffect = new() { Active = false };
    RareVal rarity;

    /// <param name="margin">Around the picture.</param>
    public Showcase(float margin = 26)
    {
        Face = new Image { Place = Place.Fill(margin, margin * 0.7f, margin, margin * 0.7f + 16) };
        rarityPlate = new Plate { Active = false, Place = Place.BottomCenter(176, 44, y: -16), Children = [rarityText] };
        Add(Face, legendaryEffect, rarityPlate);
    }

    public Image Face { get; }

    public static Color ColorOf(RareVal rarity) => rarity == RareVal.Common ? Look.DarkBlue : GroundOf(rarity).Bottom;

    /// <summary>Avatars stand on a disc, as on a profile; frames on a dark one, against which all of them shine.</summary>
    public void Show(CosmeticConfig? config) => Face.Picture = config switch
    {
        AvatarConfig => OnDisc(config, new Brush(Look.Cream, Look.DeepCream), 148),
        FrameConfig => OnDisc(config, Background.Match, 190),
        _ => config?.ShopFace,
    };

    public void ShowRarity(RareVal shown)
    {
        var names = ServiceLocator.Get<StaticData>();
        rarity = shown;
        rarityText.SetText(names.RarityMap.GetValueOrDefault(shown));
        rarityText.SetColor(names.RarityMapColor.GetValueOrDefault(shown, "#FFFFFF"));
        rarityPlate.IsDark = shown is RareVal.Common or RareVal.Legendary;
        rarityPlate.Active = true;
        ActivateLegendaryMode(shown == RareVal.Legendary);
        Redraw();
    }

    public void ActivateLegendaryMode(bool activate) => legendaryEffect.Active = activate;

    static Brush GroundOf(RareVal rarity) => grounds.GetValueOrDefault(rarity, grounds[RareVal.Common]);

    static Picture OnDisc(CosmeticConfig config, Brush disc, float size) => Host.Content.Picture($"{config.name}/disc", new Vector2(200), painter =>
    {
        var middle = new Vector2(100);
        painter.Circle(middle, 100, disc);
        if (config is FrameConfig)
            painter.Picture(Host.Content.Picture("icon-account"), Rect.Around(middle, new Vector2(120)), Color.White.Fade(0.25f));
        painter.Picture(config.face, Rect.Around(middle, new Vector2(size)));
    });

    // As a picture, whose pixels are kept: a dozen of these are in view while a grid scrolls.
    protected override void Draw(Painter painter) => painter.Kept(rarity, Area, () => DrawGround(painter));

    void DrawGround(Painter painter)
    {
        painter.Fill(Area, GroundOf(rarity), Look.RowRadius);
        var reach = Math.Min(Size.X, Size.Y) / 2;
        painter.Circle(Area.Center, reach * 0.96f, Color.White.Fade(0.09f));
        painter.Circle(Area.Center, reach * 0.72f, Color.White.Fade(0.09f));
    }

    /// <summary>Two rarities are written in light colours, and two in dark ones.</summary>
    sealed class Plate : Node
    {
        public bool IsDark { get; set; }

        protected override void Draw(Painter painter)
        {
            painter.Fill(Area, IsDark ? Look.Night : Color.White, Size.Y / 2);
            painter.Outline(Area, Look.Night, 3, Size.Y / 2);
        }
    }
}

using System.Numerics;

namespace Brelta.Client;

/// <summary>The table of a match: its frame, its field, the picture in its middle and the four buttons around it.</summary>
/// <param name="colors">Top and bottom of the frame, then of the field. The field is pale, so that tiles and tags stand out.</param>
/// <param name="icons">For the settings, the voice, the chat and the stickers.</param>
public sealed record BoardConfig(int ID, Color[] colors, Motif motif, string? emblem, string[] icons) : CosmeticConfig(ID)
{
    public override string name => $"Board{ID}";

    public Brush Frame => new(colors[0], colors[1]);

    public Brush Field => new(colors[2], colors[3]);

    /// <summary>The colour of the buttons around the board; null for the plain one, where they keep their own.</summary>
    public Tone? Buttons => emblem is null ? null : new(new Brush(Color.Mix(colors[0], Color.White, 0.3f), colors[0]), colors[1], Color.White);

    public Picture? middleBackgroundSprite => emblem is null ? null : Named(emblem);

    public Picture settingIconSprite => Named(icons[0]);

    /// <summary>The icon on the voice button. It is a plain one and takes the colour of the button's state.</summary>
    public Picture voiceIconSprite => Named(icons[1]);

    public Picture chatIconSprite => Named(icons[2]);

    public Picture stickerIconSprite => Named(icons[3]);

    /// <summary>The field with its pattern, on which the tiles of a match lie.</summary>
    public Picture Cloth => Drawn("cloth", new Vector2(1000), painter => BoardArt.DrawField(painter, this, new Rect(0, 0, 1000, 1000), 18));

    /// <summary>The board in small.</summary>
    public Picture backgroundSprite => Drawn("board", new Vector2(BoardArt.Side), painter => BoardArt.DrawMiniature(painter, this));

    public override Picture face => backgroundSprite;

    /// <summary>The board with its voice, chat and sticker buttons.</summary>
    public override Picture ShopFace => Drawn("shop", BoardArt.SizeWithButtons, painter => BoardArt.DrawWithButtons(painter, this));
}

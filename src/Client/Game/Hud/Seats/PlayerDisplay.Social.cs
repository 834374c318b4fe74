using System.Numerics;

namespace Brelta.Client;

// What players show over their own card and throw at those of others.
public partial class PlayerDisplay
{
    const double StickerSeconds = 2.2;
    const float ThrowButtonSize = 76;

    /// <summary>The way to throw something at this player. It hangs on their picture, and leaves the name its line.</summary>
    IconButton? throwingItemsButton;

    /// <summary>What hit this player last.</summary>
    Image? throwingItemsImage;

    public void SendPicSticker(PicStickerConfig config) => ShowSticker(sticker => sticker.Initialize(config, -1, null));

    public void SendTextSticker(string text) => ShowSticker(sticker => sticker.Initialize(text, -1, null));

    void ShowSticker(Action<Sticker> fill)
    {
        var sticker = new Sticker { Floats = true, Layer = 2, Blocks = false };
        fill(sticker);
        Add(sticker).PopUp();
        After(StickerSeconds, sticker.Destroy);
    }

    public void ActiveThrowingItem(bool isActive, Action? clickAction)
    {
        if (isActive)
            throwingItemsButton ??= Add(new IconButton("tomato", Tone.White, ThrowButtonSize) { Floats = true, Layer = 1, Place = Place.BottomStart(ThrowButtonSize, ThrowButtonSize, -6, -8) });
        throwingItemsButton?.Active = isActive;
        throwingItemsButton?.Pressed = clickAction;
    }

    /// <summary>Throws something from this card to another node, usually another card.</summary>
    public void ThrowItem(ThrowingItemConfig config, Node target, int ticketCount, Action onReachedDestination)
    {
        var item = new ThrowingItem { Floats = true, Layer = 3, Place = Place.Center(150, 150) };
        item.Initialize(config, ticketCount, -1, null);
        Add(item).Move(target, onReachedDestination);
    }

    public void ApplyThrowingItemIcon(ThrowingItemConfig config)
    {
        var icon = throwingItemsImage ??= Add(new Image { Floats = true, Layer = 1, Place = Place.TopStart(56, 56, 134, 2) });
        var sprite = Host.Content.Picture(config.sprite);
        Host.Tweens.Kill(icon);
        if (icon.Picture == sprite)
        {
            icon.Scale = Vector2.One;
            icon.PunchScale(0.2f, 0.25, vibrato: 1, elasticity: 0.5f);
            return;
        }

        new Sequence(icon).Wait(1)
            .Add(icon.ScaleTo(0, 0.15, Ease.InBack))
            .Call(() => icon.Picture = sprite)
            .Add(icon.ScaleTo(1, 0.2, Ease.OutBack));
    }
}

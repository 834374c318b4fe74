/*
 * Shows a collection as a sum, frame plus banner plus logo equals avatar, above a preview of the
 * whole look and a claim button. The popup calls RefreshOwnership once the row is added and again
 * whenever ownership changes, and that call decides colours, checkmark and button.
 * PlayCollectionCompleteSequence is started by the popup's celebration routine, which waits for as
 * long as the returned tween lasts. The claim itself is handed in by the popup.
 */
using System.Numerics;

namespace Brelta.Client;

/// <summary>One collection: its three parts, the avatar that they earn, and how all four look together.</summary>
public sealed class ProfileCosmeticCollectionRow : Column
{
    readonly CosmeticEntry avatar;
    readonly CosmeticEntry[] entries;
    readonly ProfileHolder profilePreviewHolder = new();
    readonly Node completeCheckmark = new Tick { Width = 100, Height = 100, Active = false };
    readonly Button buyAvatarButton = new("shop.claim_avatar", Tone.Green) { Width = 320, Height = 108 };
    readonly Particles completeCelebrationParticle = new(ParticleKind.Burst) { Floats = true };

    public ProfileCosmeticCollectionRow(CosmeticCollectionStorageDto data, Func<Task> claim)
    {
        Data = data;
        Padding = new Edges(30, 18, 30, 34);
        Gap = 22;
        avatar = new(CosmeticItemKind.avatars, data.avatarId);
        // The order matters: the first three are placed between the signs by index. The avatar is
        // in the list too, so that loading and ownership treat it like the parts.
        entries = [new(CosmeticItemKind.frames, data.frameId), new(CosmeticItemKind.banners, data.bannerId), new(CosmeticItemKind.logos, data.logoId), avatar];
        var name = new TextPrefab(fontSize: Look.Heading) { Weight = Weight.Bold, MinFontSize = Look.Small };
        name.SetText(data.LocalizedName);
        avatar.Add(completeCelebrationParticle);
        Add(
            name,
            new Row { Along = Align.Fill, Children = [entries[0], Sign("icon-plus"), entries[1], Sign("icon-plus"), entries[2], Sign("icon-equal"), avatar] },
            new Row { Padding = new Edges(10, 8, 0, 0), Children = [profilePreviewHolder, new Spacer(), buyAvatarButton, completeCheckmark] });
        buyAvatarButton.PressedAsync = () => OnBuyClicked(claim);
    }

    public CosmeticCollectionStorageDto Data { get; }

    public bool IsReadyForClaim { get; private set; }

    public void RefreshOwnership(PlayerInventory inventory)
    {
        // Must run before the lines below, which read IsOwned from the entries.
        foreach (var entry in entries)
            entry.ShowOwned(inventory.Of(entry.Kind).Contains(entry.Id));
        IsReadyForClaim = Data.IsCompleteIn(inventory) && !avatar.IsOwned;
        // Once it has been earned, it is no longer a grey promise.
        avatar.IsInColor |= IsReadyForClaim && !ServiceLocator.Get<AllData>().GetPendingCollectionCelebrationIds().Contains(Data.collectionId);
        // The checkmark needs all four, while the button goes as soon as the avatar is owned. An
        // avatar owned without its banner therefore shows neither.
        completeCheckmark.Active = entries.All(entry => entry.IsOwned);
        buyAvatarButton.Active = !avatar.IsOwned;
        buyAvatarButton.Refused = !IsReadyForClaim;
    }

    /// <summary>The avatar takes on colour and leaps out.</summary>
    public Tween PlayCollectionCompleteSequence()
    {
        // An earlier leap may have been cut short halfway, so its tweens end and the scale goes
        // back to 1 first.
        Host.Tweens.Kill(avatar);
        avatar.Scale = Vector2.One;
        // The second wait covers what Reveal starts: its longest part, the leap, takes 0.36 + 0.2
        // = 0.56 seconds of the 0.58.
        return new Sequence(this).Wait(0.08).Call(Reveal).Wait(0.58);
    }

    protected override void OnCreated() => Run(async () =>
    {
        // Loads one after another, with the preview last, so the parts fill in from left to right.
        foreach (var entry in entries)
            await entry.Load(ServiceLocator.Get<AllData>());
        await Await(profilePreviewHolder.SetCosmeticPreviewAsync(Data.avatarId, Data.frameId, Data.bannerId, Data.logoId, clearName: true));
    });

    async Task OnBuyClicked(Func<Task> claim)
    {
        // Looks at the state at the time of the press, so an incomplete collection gets an
        // explanation and no request is sent.
        if (IsReadyForClaim)
            await claim();
        else
            Toast.Plain("profile.collection_incomplete");
    }

    void Reveal()
    {
        avatar.IsInColor = true;
        avatar.Picture.Alpha = 0;
        avatar.Scale = new Vector2(0.62f);
        avatar.Picture.FadeTo(1, 0.38, Ease.OutQuad);
        new Sequence(avatar).Add(avatar.ScaleTo(1.14f, 0.36, Ease.OutBack)).Add(avatar.ScaleTo(1, 0.2, Ease.InOutQuad));
        // Punches the picture rather than the avatar, whose own scale is being tweened at the same
        // time.
        avatar.Picture.PunchScale(0.16f, 0.45, vibrato: 7, elasticity: 0.7f);
        completeCelebrationParticle.Play();
        AudioManager.Play("Puzzle_Image_Reveal");
    }

    static Image Sign(string icon) => new(icon) { Width = 40, Height = 40, Tint = Look.Grey };

    protected override void Draw(Painter painter)
    {
        painter.Fill(Area, Tone.White.Edge, Look.CardRadius);
        // Stops short of the bottom by Look.Edge, so that the darker fill shows there as the
        // card's edge.
        painter.Fill(Area with { Height = Size.Y - Look.Edge }, Color.White, Look.CardRadius);
    }
}

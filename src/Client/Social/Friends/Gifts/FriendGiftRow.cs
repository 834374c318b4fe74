/*
 * Draws one gift package as a card that explains on a press that it isn't sold here. The kind
 * given at construction says which package the row looks for, while the package it gets decides
 * the colours. Initialize may be called again, since it rebuilds the content each time.
 */
namespace Brelta.Client;

/// <summary>One package: its heart, its name and what is in it.</summary>
public sealed class FriendGiftRow(FriendGiftKind kind) : Card
{
    public FriendGiftKind Kind => kind;

    public FriendGiftPackageDto? PackageData { get; private set; }

    /// <summary>
    /// Can differ from Kind, because FriendGiftPopup may fill the row with a package of the other
    /// kind.
    /// </summary>
    public FriendGiftKind PackageKind => PackageData?.kind ?? kind;

    /// <param name="package">Null hides the row.</param>
    public void Initialize(FriendGiftPackageDto? package)
    {
        PackageData = package;
        Active = package is not null;
        // Comes before the early return, so that a hidden row keeps no old content and a refilled
        // one doesn't show it twice.
        DestroyChildren();
        if (package is null)
            return;
        var titleText = new TextPrefab(fontSize: Look.Heading) { Color = Color.White, Weight = Weight.Bold };
        var rewardsSummaryText = new TextPrefab(fontSize: Look.Small) { Color = Color.White, Wrap = true };
        // A blank name gives way to the package id, so the row still has a title.
        titleText.SetPlayerText(string.IsNullOrWhiteSpace(package.LocalizedName) ? package.id : package.LocalizedName);
        rewardsSummaryText.SetPlayerText(package.LocalizedDescription);
        Body = GiftHeart.PaperOf(PackageKind);
        Padding = new Edges(32, 36);
        Pressed = () => Toast.Plain("shop.not_sold_here");
        Add(new Row { Gap = 28, Children = [new GiftHeart(PackageKind, GiftHeart.Part.Full) { Width = 150, Height = 150 }, new Column { Grow = 1, Children = [titleText, rewardsSummaryText] }] });
    }
}

namespace Brelta.Client;

/// <summary>One ticket that can be asked for, and how many of it the player has.</summary>
public sealed class DonationTypeRequestRow : Card
{
    const float DimAlpha = 0.55f;

    public readonly Button requestButton = new("donation.request_button", Tone.Green) { Width = 270 };

    readonly TextPrefab ownedCountText = new(fontSize: Look.Small) { Color = Look.SoftInk };

    /// <param name="request">Also hears a press that will be refused, to say why.</param>
    public DonationTypeRequestRow(DonationAssetType type, Func<Task> request)
    {
        AssetType = type;
        requestButton.PressedAsync = request;
        Padding = new Edges(28, 20);
        var title = new TextPrefab(DonationAssetTypeUtil.TypeKey(type)) { Weight = Weight.Bold, MinFontSize = Look.Small };
        var icon = new Image { Picture = DonationAssetTypeUtil.SpriteOf(type), Width = 116, Height = 116 };
        Add(new Row { Gap = 24, Children = [icon, new Column { Grow = 1, Children = [title, ownedCountText] }, requestButton] });
    }

    public DonationAssetType AssetType { get; }

    public void Bind(int owned, bool isEnabled, bool isRefused)
    {
        ownedCountText.SetText(LocalizationManager.GetFormatted("donation.owned_count", owned));
        requestButton.Refused = isRefused;
        Alpha = isEnabled && !isRefused ? 1 : DimAlpha;
    }
}

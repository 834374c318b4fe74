namespace Brelta.Client;

public static partial class DonationAssetTypeUtil
{
    public const string Reroll = "reroll";
    public const string Redraw = "redraw";
    public const string Escape = "escape";

    /// <summary>The name under which the server knows a ticket.</summary>
    public static string ToServerId(DonationAssetType type) => type switch
    {
        DonationAssetType.Redraw => Redraw,
        DonationAssetType.Escape => Escape,
        _ => Reroll,
    };
}

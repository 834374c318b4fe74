/*
 * Holds how many tickets and gems a player owns; GetOwned picks the count for a type, with reroll
 * as the default.
 */
namespace Brelta.Client;

/// <summary>What the player could donate.</summary>
public sealed class DonationInventorySnapshotDto
{
    public int reroll;
    public int redraw;
    public int escape;
    public int gem;

    public int GetOwned(DonationAssetType type) => type switch { DonationAssetType.Escape => escape, DonationAssetType.Redraw => redraw, _ => reroll };
}

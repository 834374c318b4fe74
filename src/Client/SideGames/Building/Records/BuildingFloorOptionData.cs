/*
 * Describes a floor option with its titles, price and number of floors. Key and floor count can be
 * missing, so they are best read through GetResolvedKey and GetFloorsGranted, which fall back on
 * GetKind.
 */
namespace Brelta.Client;

/// <summary>One of the floors that the player can put on the tower.</summary>
public sealed class BuildingFloorOptionData
{
    public string? option_key;
    public string? title, title_fa, title_en;
    public int tessik_cost;
    public int floors_granted;
    public string? image_url, image_url_foreign;
    public int variant_index;

    public string LocalizedTitle => LocalizationManager.Pick(title_fa, title_en, title);

    [Spare]
    public string LocalizedImageUrl => LocalizationManager.PickUrl(image_url, image_url_foreign);

    /// <summary>
    /// A known key wins over the index: "fancy" with index 2 is Fancy. The index decides only when
    /// the key is missing or unknown.
    /// </summary>
    public BuildingFloorOptionKind GetKind() => (option_key?.Trim().ToLowerInvariant(), variant_index) switch
    {
        ("normal", _) => BuildingFloorOptionKind.Normal,
        ("fancy", _) => BuildingFloorOptionKind.Fancy,
        ("super_fancy", _) => BuildingFloorOptionKind.SuperFancy,
        (_, 1) => BuildingFloorOptionKind.Fancy,
        (_, 2) => BuildingFloorOptionKind.SuperFancy,
        _ => BuildingFloorOptionKind.Normal,
    };

    /// <summary>
    /// A key that is present goes back unchanged, even one that GetKind doesn't know.
    /// </summary>
    public string GetResolvedKey() => string.IsNullOrEmpty(option_key) ? BuildingPopupUtils.KindToVariantKey(GetKind()) : option_key;

    public int GetFloorsGranted() => floors_granted > 0 ? floors_granted : UsualFloors(GetKind());

    public void SetKind(BuildingFloorOptionKind kind) => (option_key, floors_granted) = (BuildingPopupUtils.KindToVariantKey(kind), UsualFloors(kind));

    /// <summary>
    /// Title, price and index stay those of the source. The new key outranks the copied index in
    /// GetKind.
    /// </summary>
    public BuildingFloorOptionData CopyAs(BuildingFloorOptionKind kind)
    {
        var copy = (BuildingFloorOptionData)MemberwiseClone();
        copy.SetKind(kind);
        return copy;
    }

    /// <summary>
    /// Rests on the enum's numbers: Normal 1, Fancy 2, SuperFancy 3.
    /// </summary>
    static int UsualFloors(BuildingFloorOptionKind kind) => (int)kind + 1;
}

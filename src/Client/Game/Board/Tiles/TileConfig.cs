namespace Brelta.Client;

/// <summary>The record of a tile in the current match: its figures and who holds it.</summary>
public sealed class TileConfig(TileData data, int id) : TileFigures(data, id)
{
    /// <summary>The seat that owns it or, for a tile in the hands of the bank, the bank's own configuration.</summary>
    public GamePlayerInfo? Owner;

    /// <summary>The Persian name.</summary>
    public string tileName => Data.Name;

    public string tileNameEnglish => Data.NameEnglish;

    public string GetDisplayName() => !LocalizationManager.IsRightToLeft && tileNameEnglish != "" ? tileNameEnglish : tileName;
}

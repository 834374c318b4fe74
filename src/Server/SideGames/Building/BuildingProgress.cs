namespace Brelta.Server;

[StoredAs("building")]
public sealed class BuildingProgress : SideGameProgress
{
    /// <summary>From the ground up, the option with which each was built.</summary>
    public List<string> floors = [];

    public int tessik;

    /// <summary>In Unix seconds.</summary>
    public long chestOpensAt;
}

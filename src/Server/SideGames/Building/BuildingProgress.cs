namespace Brelta.Server;

[StoredAs("building")]
public sealed class BuildingProgress : SideGameProgress
{
    public List<string> floors = [];
}
